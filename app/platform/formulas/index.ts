import type { Formula, Typeset } from './types';

export type * from './types';

const known = new Map<string, Promise<Formula | null>>();

/** Formulas are typeset one after the other, so that a page with many of them still reacts in between. */
let queue: Promise<unknown> = Promise.resolve();
const pause = () => new Promise((resolve) => setTimeout(resolve));

export const fetchTypesetter = () => import('./typesetter');

async function typesetNext(tex: string, isInline: boolean) {
  const { typeset } = await fetchTypesetter();
  await pause();
  return typeset(tex, isInline);
}

export const typesetFormula: Typeset = (tex, isInline = false) => {
  const name = `${isInline} ${tex}`;
  let formula = known.get(name);
  if (!formula) {
    formula = queue.then(() => typesetNext(tex, isInline));
    known.set(name, formula);
    // Forgets a failure, which may be a lost connection, so that the formula is tried again.
    queue = formula.catch(() => known.delete(name));
  }
  return formula;
};
