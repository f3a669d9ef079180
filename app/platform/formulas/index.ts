import type { Formula, FormulaPage, Typeset } from './types';

export type * from './types';

const known = new Map<string, Promise<Formula>>();

/** A page with many formulas still answers to its reader between two of them. */
let queue: Promise<unknown> = Promise.resolve();
const pause = () => new Promise((resolve) => setTimeout(resolve));

async function typesetNext(tex: string) {
  const { typeset } = await import('./typesetter');
  await pause();
  return typeset(tex);
}

export const typesetFormula: Typeset = (tex) => {
  let formula = known.get(tex);
  if (!formula) {
    formula = queue.then(() => typesetNext(tex));
    known.set(tex, formula);
    // What failed for want of a network is tried again.
    queue = formula.catch(() => known.delete(tex));
  }
  return formula;
};

export const formulaPage: FormulaPage = async (tex) => (await import('./page')).pageOf(tex);
