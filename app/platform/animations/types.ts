import type { ComponentType } from 'react';

/** The content of an animation file, in the Lottie format. */
export interface AnimationData {
  v: string;
  fr: number;
  ip: number;
  op: number;
  w: number;
  h: number;
  assets: object[];
  layers: object[];
}

export interface PlayerProps {
  data: AnimationData;
  loop: boolean;
  /** 1 is the animation's own speed. */
  speed: number;
  fit: 'contain' | 'cover';
  /** Whether it moves, or stands still at its first or last picture. */
  shown: 'motion' | 'first' | 'last';
}

/** Loads the player, which fills its frame. It is a large library, so it is only loaded for the first animation. */
export type LoadPlayer = () => Promise<ComponentType<PlayerProps>>;
