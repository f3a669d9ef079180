import type { Engine } from './engine';

const ENTRIES = '/api/v2/entries/en-us/';

/** In place of the service that explains English words: what the school's collection `dictionary` has of this one. */
export function explain({ documents }: Engine, path: string) {
  const word = path.slice(ENTRIES.length).trim().toLowerCase();
  return word && !word.includes('/') ? documents.get(`dictionary/${word}`) : null;
}

export const asksForWord = (path: string) => path.startsWith(ENTRIES);
