/*
 * Checks how TeX is read aloud in English and, where the table has a text for it, in Khmer. The
 * cases cover mixed numbers, the pauses after longer parts, dollar signs within prose, and a
 * bracket without an end.
 */
import { spokenFormula } from './spokenFormula';
import { translator } from './translator';

// The locale is shared state and each case leaves it at Khmer, so without this the next English
// expectation would fail.
afterEach(() => void (translator.locale = 'en'));

test.each([
  ['\\frac{3}{4}', '3 over 4', '3 លើ 4'],
  ['\\sqrt{2}', 'root of 2', 'ឫសការ៉េនៃ 2'],
  ['$x^2$', 'x to the power of 2', 'x ស្វ័យគុណ 2'],
  ['7\\frac{2}{3}\\,h', '7 and 2 over 3 h', '7 និង 2 លើ 3 h'],
  ['v = \\frac{12\\,km}{0.8\\,h} = 15\\,\\frac{km}{h}', 'v equals 12 km, over 0.8 h, equals 15 km over h', ''],
  ['\\sqrt{13^2 - 5^2} = \\;?', 'root of 13 to the power of 2 minus 5 to the power of 2, equals?', ''],
  ['a = 3,\\quad b = 4', 'a equals 3, b equals 4', 'a ស្មើ 3, b ស្មើ 4'],
  ['81 \\div 9 \\neq kg \\cdot m', '81 divided by 9 is not kg times m', ''],
  ['\\sqrt[3]{x_1} + 90^\\circ', 'root 3 of x index 1, plus 90 degrees', ''],
  ['The area is $\\pi r^2$ here', 'The area is pi r to the power of 2 here', ''],
  ['\\frac{1}{', '1 over', ''],
])('%s is read as words', (tex, en, kh) => {
  expect(spokenFormula(tex)).toBe(en);
  translator.locale = 'kh';
  if (kh) expect(spokenFormula(tex)).toBe(kh);
});
