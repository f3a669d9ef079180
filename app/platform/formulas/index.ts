import type { Formula, Typeset } from './types';

export type * from './types';

const known = new Map<string, Promise<Formula | null>>();

/** A page with many formulas still answers to its reader between two of them. */
let queue: Promise<unknown> = Promise.resolve();
const pause = () => new Promise((resolve) => setTimeout(resolve));

async function typesetNext(tex: string, isInline: boolean) {
  const { typeset } = await import('./typesetter');
  await pause();
  return typeset(tex, isInline);
}

export const typesetFormula: Typeset = (tex, isInline = false) => {
  const name = `${isInline} ${tex}`;
  let formula = known.get(name);
  if (!formula) {
    formula = queue.then(() => typesetNext(tex, isInline));
    known.set(name, formula);
    // What failed for want of a network is tried again.
    queue = formula.catch(() => known.delete(name));
  }
  return formula;
};
