import { useImperativeHandle } from 'react';
import type { HostedVideoProps } from './types';

export type * from './types';

/** The videos as they were last drawn, by id. */
export const hostedFilms = new Map<string, HostedVideoProps>();

export function HostedVideo({ ref, ...film }: HostedVideoProps) {
  useImperativeHandle(ref, () => ({ pause: () => film.onChangeState?.('paused') }));
  hostedFilms.set(film.videoId, film);
  return null;
}
