/*
 * Checks how articles are split into paragraphs, including nested tags, entities, blank elements
 * and empty input.
 */
import { articleParagraphs } from './articleParagraphs';

test.each([
  ['<p>One day.</p><p>The next.</p>', ['One day.', 'The next.']],
  ['It was <b>very</b> calm.', ['It was', 'very', 'calm.']],
  // Tags of other elements are removed.
  ['<p>It was <b>calm</b>.</p>', ['It was', 'calm', '.']],
  ['<p class="first">Tea &amp; rice</p><p> </p>', ['Tea & rice']],
  ['', []],
])('%s', (text, paragraphs) => expect(articleParagraphs(text)).toEqual(paragraphs));

test('an article may be stored as a number', () => {
  // The cast gets a number past the string parameter, as stored data can do at run time.
  expect(articleParagraphs(2027 as unknown as string)).toEqual(['2027']);
});
