import { articleParagraphs } from './articleParagraphs';

test.each([
  ['<p>One day.</p><p>The next.</p>', ['One day.', 'The next.']],
  ['It was <b>very</b> calm.', ['It was', 'very', 'calm.']],
  // What is written in another way shows no signs of it.
  ['<p>It was <b>calm</b>.</p>', ['It was', 'calm', '.']],
  ['<p class="first">Tea &amp; rice</p><p> </p>', ['Tea & rice']],
  ['', []],
])('%s', (text, paragraphs) => expect(articleParagraphs(text)).toEqual(paragraphs));
