import type { LoadPlayer, PlayerProps } from './types';

export type * from './types';

/** What was drawn last. */
export const played: PlayerProps[] = [];

export const loadPlayer: LoadPlayer = async () => (animation) => {
  played.push(animation);
  return null;
};
