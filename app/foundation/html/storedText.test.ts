import { storedText } from './storedText';

test.each([
  ['what was typed keeps its lines', 'ready\n\n  1 < 2 & x<y', 'ready\n\n  1 < 2 & x<y'],
  ['HTML is read', '<p>Tom &amp; Sok</p><p style="color: red">ready</p>', 'Tom & Sok\nready'],
  ['a picture is no text', 'Come! <img src=x onerror="alert(1)">', 'Come!'],
  ['nothing', null, ''],
])('%s', (_what, stored, text) => {
  expect(storedText(stored)).toBe(text);
});
