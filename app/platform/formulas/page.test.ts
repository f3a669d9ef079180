import { pageOf } from './page';

test('a formula’s page has the letters that it needs', () => {
  const page = pageOf('\\frac{a}{b}');
  expect(page).toContain('font-family: KaTeX_Math;');
  expect(page).not.toContain('font-family: KaTeX_AMS;');
});

test('what others wrote leads to web pages and runs nothing', () => {
  const page = pageOf(
    '\\href{https://school.test}{a} \\href{javascript:alert(1)}{b} \\text{<script>alert(2)</script>}',
  );
  expect(page).toContain('<a href="https://school.test">');
  expect(page).not.toMatch(/javascript:|<script>alert/);
});

test('a formula that can’t be read stands in red', () => {
  expect(pageOf('\\frac{a')).toMatch(/color:\s*#f00/);
});
