import type { LiteElement } from 'mathjax-full/js/adaptors/lite/Element.js';
import { liteAdaptor } from 'mathjax-full/js/adaptors/liteAdaptor.js';
import { RegisterHTMLHandler } from 'mathjax-full/js/handlers/html.js';
import { TeX } from 'mathjax-full/js/input/tex.js';
import 'mathjax-full/js/input/tex/ams/AmsConfiguration.js';
import 'mathjax-full/js/input/tex/base/BaseConfiguration.js';
import 'mathjax-full/js/input/tex/boldsymbol/BoldsymbolConfiguration.js';
import 'mathjax-full/js/input/tex/cancel/CancelConfiguration.js';
import 'mathjax-full/js/input/tex/color/ColorConfiguration.js';
import 'mathjax-full/js/input/tex/configmacros/ConfigMacrosConfiguration.js';
import 'mathjax-full/js/input/tex/enclose/EncloseConfiguration.js';
import 'mathjax-full/js/input/tex/mhchem/MhchemConfiguration.js';
import 'mathjax-full/js/input/tex/noundefined/NoUndefinedConfiguration.js';
import { mathjax } from 'mathjax-full/js/mathjax.js';
import { SVG } from 'mathjax-full/js/output/svg.js';
import type { Formula } from './types';

/** Font for Khmer words in formulas: the typesetter's own can't join the letters. */
const WORDS = 'Battambang-Regular';

/**
 * Widths of Khmer letters, in ems. The first pattern that fits counts: most signs above and below others take no room.
 */
const WIDTHS: readonly (readonly [RegExp, number])[] = [
  [/^\u17d2[យរបស]/, 0.3],
  [/^(\u17d2.|[\u17b7-\u17bd\u17c6\u17c9-\u17d1\u200b])/, 0],
  [/[\u17be\u17c1-\u17c3ារវ]/, 0.3],
  [/[ឃញឍយលសហឡ]/, 0.9],
  [/[ឈណ]/, 1.2],
  [/[\u1780-\u17ff]/, 0.6],
  [/./s, 0.55],
];
const widthOf = (text: string) =>
  Array.from(text.matchAll(/\u17d2?./gsu)).reduce(
    (sum, [letter]) => sum + (WIDTHS.find(([pattern]) => pattern.test(letter))?.[1] ?? 0),
    0,
  );

/** The typesetter draws words a little smaller than it measures them. */
const SCALE = 0.884;

/**
 * Commands that the school's formulas use beside the standard ones, with the number of their arguments. Links lead
 * nowhere.
 */
const MACROS = {
  R: '\\mathbb{R}',
  N: '\\mathbb{N}',
  Z: '\\mathbb{Z}',
  degree: '\\text{°}',
  coloneqq: '\\mathrel{:=}',
  bm: ['\\boldsymbol{#1}', 1],
  href: ['{#2}', 2],
  sout: ['\\enclose{horizontalstrike}{#1}', 1],
  phase: ['\\enclose{phasorangle}{#1}', 1],
  // Functions that the books of some countries call by these names.
  ...Object.fromEntries(
    'tg ctg cotg arctg arcctg cosec'.split(' ').map((name) => [name, `\\operatorname{${name}}`] as const),
  ),
};

const adaptor = liteAdaptor();
RegisterHTMLHandler(adaptor);
const output = new SVG({ fontCache: 'none', mtextFont: WORDS });
output.measureTextNode = (node) => {
  const words = adaptor.textContent(node as LiteElement);
  // Signs above and below Khmer letters would be cut off.
  const [h, d] = /[\u1780-\u17ff]/.test(words) ? [1, 0.4] : [0.75, 0.2];
  return { w: widthOf(words) * SCALE, h, d };
};

const packages = ['base', 'ams', 'boldsymbol', 'cancel', 'color', 'configmacros', 'enclose', 'mhchem', 'noundefined'];
const typesetter = mathjax.document('', {
  InputJax: new TeX({
    packages,
    macros: MACROS,
    formatError: (_tex: unknown, error: Error) => {
      throw error;
    },
  }),
  OutputJax: output,
});

/** Round letters reach a little over their line, in thousandths of an em. */
const OVER = 40;
const EX = 442;

export function typeset(tex: string, isInline = false): Formula | null {
  let svg: string;
  try {
    svg = adaptor.innerHTML(typesetter.convert(tex, { display: !isInline }));
  } catch {
    return null;
  }
  const [, x, y, width, height] = /viewBox="(\S+) (\S+) (\S+) (\S+)"/.exec(svg)?.map(Number) ?? [];
  if (!width || !height || x === undefined || y === undefined) return null;
  const box = [x, y - OVER, width, height + 2 * OVER];
  return {
    // The view around it is the image for screen readers, since that has a name.
    svg: svg.replace(/viewBox="[^"]*"/, `viewBox="${box.join(' ')}"`).replace(' role="img"', ''),
    width: width / EX,
    height: (height + 2 * OVER) / EX,
  };
}
