import { useImperativeHandle } from 'react';
import type { VideoProps } from './types';

export type * from './types';

/** The films as they were last drawn, by address. */
export const films = new Map<string, VideoProps>();
/** The films that were opened in full screen, the latest last. */
export const openedFilms: string[] = [];

export function Video({ ref, ...film }: VideoProps) {
  films.set(film.address, film);
  useImperativeHandle(ref, () => ({ openFullScreen: () => void openedFilms.push(film.address) }));
  return null;
}
