import katex from 'katex';
import 'katex/contrib/mhchem';
import style from './pageStyle.json';

/** Each font is large, so a page brings those that its formula uses. */
const USED_BY: Readonly<Record<keyof typeof style.fonts, RegExp>> = {
  'Main-Regular': /./,
  'Main-Bold': /mathbf|textbf/,
  'Main-Italic': /mathit|textit/,
  'Math-Italic': /mathnormal/,
  'Math-BoldItalic': /boldsymbol/,
  'AMS-Regular': /amsrm|mathbb|textbb/,
  'Size1-Regular': /size1|small-op/,
  'Size2-Regular': /size2|large-op/,
  'Size3-Regular': /size3/,
  'Size4-Regular': /size4/,
  'Caligraphic-Regular': /mathcal/,
  Khmer: /[\u1780-\u17ff]/,
};

function fontFace([name, font]: readonly [string, string]) {
  const [family, face = ''] = name.split('-');
  const look = `font-weight: ${/Bold/.test(face) ? 700 : 400}; font-style: ${/Italic/.test(face) ? 'italic' : 'normal'}`;
  return `@font-face { font-family: ${face ? `KaTeX_${family}` : family}; ${look}; src: url(data:font/woff2;base64,${font}) }`;
}

const fontsOf = (html: string) =>
  Object.entries(style.fonts).filter(([name]) => USED_BY[name as keyof typeof USED_BY].test(html));

/** A formula is no wider than its page, which tells the app how high it is. */
const MEASURE = `<script>
  const formula = document.body.firstElementChild;
  const measure = () => {
    formula.style.fontSize = '18px';
    const part = (document.body.clientWidth - 8) / formula.offsetWidth;
    if (part < 1) formula.style.fontSize = 18 * part + 'px';
    tellApp(String(Math.ceil(document.body.getBoundingClientRect().height)));
  };
  const measureSoon = () => setTimeout(() => document.fonts.ready.then(measure));
  addEventListener('load', measureSoon);
  // Browsers may lay out a page that is out of sight only when it comes into view, and tell of no new size then.
  new ResizeObserver(measureSoon).observe(document.body);
</script>`;

/** A page that holds nothing but one formula. What others wrote into it can lead to web pages and nowhere else. */
export function pageOf(tex: string): string {
  const formula = katex.renderToString(tex, {
    output: 'html',
    displayMode: false,
    throwOnError: false,
    errorColor: '#f00',
    // Khmer words are no mistake.
    strict: false,
    colorIsTextColor: false,
    trust: (asked) => 'protocol' in asked && /^https?$/.test(String(asked.protocol)),
  });
  return `<style>${fontsOf(formula).map(fontFace).join('')}${style.css}
  body { display: flex; margin: 0; padding: 4px; background: transparent }
  .katex { font-family: KaTeX_Main, Khmer, serif; font-size: 18px; white-space: nowrap }
</style><body>${formula}${MEASURE}</body>`;
}
