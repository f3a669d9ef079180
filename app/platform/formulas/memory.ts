import type { Typeset } from './types';

export type * from './types';

/** The texts that were typeset, the latest last. */
export const typesetTexts: string[] = [];

export const fetchTypesetter = async () => {};

export const typesetFormula: Typeset = async (tex) => {
  typesetTexts.push(tex);
  return { svg: '<svg viewBox="0 0 20 10"></svg>', width: 2, height: 1 };
};
