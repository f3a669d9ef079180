import type { DictionaryEntry } from '@/foundation/records';
import { CloudError } from '@/platform/cloud';
import { settings } from '@/settings';
import { fetchInTime } from './fetchInTime';

interface Answer {
  readonly results: readonly DictionaryEntry[];
}

/** Looks up a word. Null when the dictionary does not know it; fails when the dictionary can't be reached. */
export async function dictionaryRef(word: string): Promise<Answer | null> {
  // In an address these would lead to the folder above, even when they are encoded.
  if (word === '.' || word === '..') return null;
  const answer = await fetchInTime(`${settings.dictionary}/api/v2/entries/en-us/${encodeURIComponent(word)}`, {
    headers: {
      app_id: settings.dictionaryId,
      app_key: settings.dictionaryKey,
      source_lang: 'en-us',
      'Content-Type': 'application/json',
    },
  });
  if (answer.status === 404) return null;
  if (!answer.ok) throw new CloudError('denied');
  const { results }: Partial<Answer> = await answer.json();
  if (!results) throw new CloudError('invalid');
  return { results };
}
