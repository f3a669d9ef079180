/*
 * Checks what `richBlocks` makes of HTML: the blocks and their places, the look of words, line
 * breaks, and what is left out. The helper `plain` builds an expected paragraph of one run, and
 * `looks` boils a result down to pairs of text and look. The last test limits how much long and
 * often broken input may slow the reader down.
 */
import { slowdown } from '../testKit';
import { type RichBlock, richBlocks } from './richBlocks';

const place = { kind: 'text', depth: 0 };
const plain = (text: string, more = {}) => ({ ...place, ...more, runs: [{ text, look: {} }] });
const looks = (html: string) =>
  richBlocks(html).flatMap((block) => (block.kind === 'text' ? block.runs.map(({ text, look }) => [text, look]) : []));

// Two cases leave out end tags: the second `<li>` has to close the first, and `<td>B` the `<th>`.
// "Three" gets "3." because the entries of the inner list do not count for the outer one.
test.each<[string, readonly object[]]>([
  ['Read  it.\n', [plain('Read it.')]],
  ['<p>One</p> <p>&nbsp;</p><p><br></p><div>Two&amp;</div>', [plain('One'), plain('Two&')]],
  ['<h2 style="text-align: center">Fees</h2>', [plain('Fees', { heading: true, align: 'center' })]],
  ['<blockquote>Wise</blockquote><hr>', [plain('Wise', { quoted: true }), { kind: 'line' }]],
  [
    '<ol><li>One<li><p>Two</p><ul><li>Deep</li></ul></li><li>Three</li></ol>',
    [
      plain('One', { marker: '1.', depth: 1 }),
      plain('Two', { marker: '2.', depth: 1 }),
      plain('Deep', { marker: '•', depth: 2 }),
      plain('Three', { marker: '3.', depth: 1 }),
    ],
  ],
  [
    '<table><tr><th>A<td>B</tr><tr><td>C</td></tr></table>After',
    [
      { kind: 'row', cells: [[{ ...place, runs: [{ text: 'A', look: { bold: true } }] }], [plain('B')]] },
      { kind: 'row', cells: [[plain('C')]] },
      plain('After'),
    ],
  ],
  [
    'See <img alt="A tree" src="https://school.test/tree.png"> here <img src="javascript:alert(1)">',
    [plain('See'), { kind: 'picture', uri: 'https://school.test/tree.png', label: 'A tree' }, plain('here')],
  ],
])('%s', (html, blocks) => {
  expect(richBlocks(html)).toEqual(blocks);
});

test('takes over how words look, and nothing that could run', () => {
  expect(
    looks('The <b>bold</b> and <span style="color: rgb(230, 0, 0); text-decoration: underline">red</span>'),
  ).toEqual([
    ['The ', {}],
    ['bold', { bold: true }],
    [' and ', {}],
    ['red', { color: 'rgb(230, 0, 0)', underlined: true }],
  ]);
  // `</b>` closes the `<i>` inside it as well, so "c" is plain.
  expect(looks('<b>a<i>b</b>c')).toEqual([
    ['a', { bold: true }],
    ['b', { bold: true, italic: true }],
    ['c', {}],
  ]);
  // A refused address leaves the look as it was, so the blank and "no" join into the one run "
  // no".
  expect(looks('<a href="https://school.test/?a=1&amp;b=2">page</a> <a href="javascript:alert(1)">no</a>')).toEqual([
    ['page', { link: 'https://school.test/?a=1&b=2' }],
    [' no', {}],
  ]);
  expect(looks('<p style="color: url(x)" onclick="alert(1)">text<script>alert(1)</script></p>')).toEqual([
    ['text', {}],
  ]);
  expect(looks('H<sub>2</sub>O')).toEqual([
    ['H', {}],
    ['2', { raised: 'sub' }],
    ['O', {}],
  ]);
});

test('line breaks are blanks, or stay where they are asked for', () => {
  const text = (blocks: readonly RichBlock[]) => blocks.map((block) => block.kind === 'text' && block.runs[0]?.text);
  // A break before the first word or after the last makes no line, and two in a row count as one.
  expect(text(richBlocks('<br>One<br/><br>Two <br>'))).toEqual(['One Two']);
  expect(text(richBlocks('<br>One<br/><br>Two <br>', true))).toEqual(['One\nTwo']);
});

// The long attribute name and the long word in a style have no value. The optional value in the
// patterns of `pairs` is there for them.
test.each<(long: (text: string) => string) => string>([
  (long) => long('<p>'),
  (long) => long('<tr><td>'),
  (long) => long('a<br>'),
  (long) => long('<img src="'),
  (long) => long('<a style="color:'),
  (long) => long('&#'),
  (long) => `<p ${long('a')}>`,
  (long) => `<p ${long('a="')}>`,
  (long) => `<p style="${long('a')}">`,
  (long) => `<p style="a${long(' ')}">`,
  (long) => `<a href="x:${long('\u200b')}x">`,
])('%s does not hold up the app', (write) => {
  // Dividing by the size of the piece gives the cases about the same length: 1,000 characters are
  // 500 times `&#` or 200 times `a<br>`.
  const html = (length: number) => write((text) => text.repeat(length / text.length));
  expect(slowdown((text) => richBlocks(text, true), html)).toBeLessThan(3);
});
