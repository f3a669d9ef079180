import { liteAdaptor } from 'mathjax-full/js/adaptors/liteAdaptor.js';
import { RegisterHTMLHandler } from 'mathjax-full/js/handlers/html.js';
import { TeX } from 'mathjax-full/js/input/tex.js';
import 'mathjax-full/js/input/tex/ams/AmsConfiguration.js';
import 'mathjax-full/js/input/tex/base/BaseConfiguration.js';
import 'mathjax-full/js/input/tex/boldsymbol/BoldsymbolConfiguration.js';
import 'mathjax-full/js/input/tex/cancel/CancelConfiguration.js';
import 'mathjax-full/js/input/tex/color/ColorConfiguration.js';
import 'mathjax-full/js/input/tex/mhchem/MhchemConfiguration.js';
import 'mathjax-full/js/input/tex/noundefined/NoUndefinedConfiguration.js';
import { mathjax } from 'mathjax-full/js/mathjax.js';
import { SVG } from 'mathjax-full/js/output/svg.js';
import type { Formula } from './types';

/** Khmer words within a formula need the app's own face: a typesetter's letters stand one by one. */
const WORDS = 'Battambang-Regular';

/** How wide its letters are, in ems. The first that fits counts: most signs above and below others take no room. */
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

const adaptor = liteAdaptor();
adaptor.nodeSize = (node) => [widthOf(adaptor.textContent(node)) * SCALE, 0.8];
RegisterHTMLHandler(adaptor);

const packages = ['base', 'ams', 'boldsymbol', 'cancel', 'color', 'mhchem', 'noundefined'];
const typesetter = mathjax.document('', {
  InputJax: new TeX({
    packages,
    formatError: (_tex: unknown, error: Error) => {
      throw error;
    },
  }),
  OutputJax: new SVG({ fontCache: 'none', mtextFont: WORDS }),
});

export function typeset(tex: string): Formula {
  // Fractions are as large as on the blackboard.
  const svg = adaptor.innerHTML(typesetter.convert(tex, { display: true }));
  const [, width, height] = /width="([\d.]+)ex" height="([\d.]+)ex"/.exec(svg) ?? [];
  return { svg, width: Number(width), height: Number(height) };
}
