import { typeset } from './typesetter';

test('formulas of lessons become drawings of their own size', () => {
  const letter = typeset('x');
  const fraction = typeset('\\frac{a}{b}');
  expect(fraction.height).toBeGreaterThan(letter.height);
  expect(fraction.svg).toMatch(/^<svg .*currentColor.*<path/s);
  expect(typeset('\\ce{H2O} \\quad \\cancel{x}').width).toBeGreaterThan(5);
});

test('Khmer words in a formula stay whole', () => {
  expect(typeset('\\text{ផ្ទៃក្រឡា} = a \\times b').svg).toContain('>ផ្ទៃក្រឡា</text>');
});

test('a formula that can’t be read fails', () => {
  expect(() => typeset('\\frac{a')).toThrow('Missing close brace');
});
