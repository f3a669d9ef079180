import { texOf } from './questionContent';

test.each([
  ['x^2', 'x^2'],
  ['\\(x^2\\)', 'x^2'],
  ['$$\\frac{a}{b}$$ ', '\\frac{a}{b}'],
  ['\\(x\\) ឬ \\(y\\)', 'x\\text{ ឬ }y'],
  ['\\begin{matrix}a\\\\(b)\\end{matrix}', '\\begin{matrix}a\\\\(b)\\end{matrix}'],
  ['5\\$ \\(+ x', '5\\$ + x'],
  // As other programs of the school may store it.
  [7 as unknown as string, '7'],
])('%s', (stored, tex) => expect(texOf(stored)).toBe(tex));
