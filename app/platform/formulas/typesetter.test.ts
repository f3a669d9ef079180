import { typeset as typesetOrNot } from './typesetter';

const typeset = (...formula: Parameters<typeof typesetOrNot>) => {
  const drawn = typesetOrNot(...formula);
  if (!drawn) throw new Error(`${formula[0]} can’t be read`);
  return drawn;
};

test('formulas of lessons become drawings of their own size', () => {
  const letter = typeset('x');
  const fraction = typeset('\\frac{a}{b}');
  expect(fraction.height).toBeGreaterThan(letter.height);
  expect(fraction.svg).toMatch(/^<svg .*currentColor.*<path/s);
  expect(fraction.height).toBeGreaterThan(typeset('\\frac{a}{b}', true).height);
  expect(typeset('\\ce{H2O} \\quad \\cancel{x}').width).toBeGreaterThan(5);
});

test('Khmer words in a formula stay whole', () => {
  expect(typeset('\\text{ផ្ទៃក្រឡា} = a \\times b').svg).toContain('>ផ្ទៃក្រឡា</text>');
});

test.each([
  ...[
    '90\\degree',
    '\\bm x',
    'x \\in \\R',
    'n \\in \\N',
    'x \\coloneqq 2',
    '\\sout{12}',
    '\\phase{-78^\\circ}',
    '\\tg x',
  ],
  '\\href{https://school.test/a_b?c=1%20#d}{a^2}',
])('%s is known', (tex) => {
  expect(typeset(tex).svg).not.toMatch(/fill="red"|href/);
});

test('a sign that nobody knows stands in red, and what can’t be read gives nothing', () => {
  expect(typeset('1 + \\unheardOf').svg).toMatch(/fill="red".*unheardOf/s);
  expect(typesetOrNot('\\frac{a')).toBeNull();
});
