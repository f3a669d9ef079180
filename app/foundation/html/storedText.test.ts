/*
 * Checks that typed text, HTML and values that are no texts come out readable, and that
 * `htmlToString` and `richBlocks` agree with `storedText` on such values.
 */
import { htmlToString } from './htmlToString';
import { richBlocks } from './richBlocks';
import { storedText } from './storedText';

test.each([
  ['what was typed keeps its lines', 'ready\n\n  1 < 2 & x<y', 'ready\n\n  1 < 2 & x<y'],
  ['HTML is read', '<p>Tom &amp; Sok</p><p style="color: red">ready</p>', 'Tom & Sok\nready'],
  ['a picture is no text', 'Come! <img src=x onerror="alert(1)">', 'Come!'],
  ['nothing', null, ''],
])('%s', (_what, stored, text) => {
  expect(storedText(stored)).toBe(text);
});

test.each<[unknown, string]>([
  [2027, '2027'],
  [0, '0'],
  [true, 'true'],
  [null, ''],
  [undefined, ''],
  [{ en: 'Stars' }, ''],
  [['Stars'], ''],
])('%j of another program is read as %j', (value, text) => {
  const stored = value as string;
  const shown = richBlocks(stored).map((block) => block.kind === 'text' && block.runs[0]?.text);
  // An empty text gives no block at all, so `shown` is empty and two entries are expected instead
  // of three.
  expect([storedText(stored), htmlToString(stored), ...shown]).toEqual([text, text, ...(text ? [text] : [])]);
});

test('signs have the names of HTML 4', () => {
  const html = '<p>&lambda; &Delta; &asymp; &there4; &sup2; &quot; &diams; &apos; &lang;x&rang; &unknown;</p>';
  // A name that is not in the table stays as it was written.
  expect(storedText(html)).toBe('λ Δ ≈ ∴ ² " ♦ \' ⟨x⟩ &unknown;');
});
