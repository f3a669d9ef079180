import type { Engine } from './engine';

const ENTRIES = '/api/v2/entries/en-us/';

/** Replaces the online dictionary. The words are those of the collection `dictionary`. */
export function explain({ documents }: Engine, path: string) {
  const word = path.slice(ENTRIES.length).trim().toLowerCase();
  return word && !word.includes('/') ? documents.get(`dictionary/${word}`) : null;
}

export const asksForWord = (path: string) => path.startsWith(ENTRIES);
