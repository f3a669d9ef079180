import type { LoadPlayer, PlayerProps } from './types';

export type * from './types';

/** The animations that were drawn, the latest last. */
export const played: PlayerProps[] = [];

export const loadPlayer: LoadPlayer = async () => (animation) => {
  played.push(animation);
  return null;
};
