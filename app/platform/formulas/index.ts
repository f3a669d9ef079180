import { loadVector } from '../vector';
import type { Formula, Typeset } from './types';

export type * from './types';

const known = new Map<string, Promise<Formula | null>>();

/** Formulas are typeset one after the other, so that a page with many of them still reacts in between. */
let queue: Promise<unknown> = Promise.resolve();
const pause = () => new Promise((resolve) => setTimeout(resolve));

/** All code that formulas need: it typesets them and draws them. */
export async function fetchTypesetter() {
  const [typesetter] = await Promise.all([import('./typesetter'), loadVector()]);
  return typesetter;
}

export const typesetFormula: Typeset = async (tex, isInline = false) => {
  const { typeset } = await fetchTypesetter();
  const name = `${isInline} ${tex}`;
  const formula = known.get(name) ?? queue.then(pause).then(() => typeset(tex, isInline));
  known.set(name, formula);
  queue = formula;
  return formula;
};
