import type { ComponentType } from 'react';

/** What an animation's file holds, as the Lottie format has it. */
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
  /** 1 is the animation's own. */
  speed: number;
  fit: 'contain' | 'cover';
  /** The animation itself, or one of its pictures standing still. */
  shown: 'motion' | 'first' | 'last';
}

/** What plays animations fills its frame. It is large, so it comes when the first one shows. */
export type LoadPlayer = () => Promise<ComponentType<PlayerProps>>;
