/*
 * Runs the store against a replaced `fetch`, so that a test decides what the dictionary answers
 * and sees which address was asked. `answer` queues one response, `lookUp` takes a new store
 * through both steps of a search, and the tests compare the entry or the error code that comes
 * out.
 */
import { settings } from '@/settings';
import { DictionaryStore } from './DictionaryStore';
import { createNavigation } from '../testKit';

const entry = { lexicalEntries: [{ text: 'window' }] };
const asked = jest.spyOn(globalThis, 'fetch');
const answer = (status: number, body: unknown = {}) => asked.mockResolvedValueOnce(Response.json(body, { status }));

/**
 * `showDefinition` has to come first, because `fetchDefinition` takes no word and reads the one
 * kept in the store.
 */
async function lookUp(word: string) {
  const dictionary = new DictionaryStore();
  dictionary.showDefinition(word, createNavigation());
  await dictionary.fetchDefinition();
  return dictionary.data;
}

beforeEach(() => asked.mockReset());

test.each([
  ['window', '/window'],
  ['a/b?c', '/a%2Fb%3Fc'],
  [' river', '/%20river'],
  ['', '/'],
])('“%s” is looked up as it was typed, and leads nowhere else', async (word, path) => {
  answer(200, { results: [entry] });
  expect(await lookUp(word)).toEqual(entry);
  expect(asked.mock.calls[0]![0]).toBe(`${settings.dictionary}/api/v2/entries/en-us${path}`);
});

test.each(['.', '..'])('“%s” would lead out of the dictionary, and is no word', async (word) => {
  expect(await lookUp(word)).toBeNull();
  expect(asked).not.toHaveBeenCalled();
});

test('a word that the dictionary does not know has no entry; one that it could not be asked for fails', async () => {
  answer(404);
  expect(await lookUp('xyzzy')).toBeNull();
  answer(200, { results: [] });
  expect(await lookUp('xyzzy')).toBeNull();

  answer(403);
  await expect(lookUp('window')).rejects.toMatchObject({ code: 'denied' });
  // A success without a list of results counts as a broken answer, unlike the empty list above,
  // which means an unknown word.
  answer(200, { error: 'moved' });
  await expect(lookUp('window')).rejects.toMatchObject({ code: 'invalid' });
  asked.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await expect(lookUp('window')).rejects.toMatchObject({ code: 'offline' });
});
