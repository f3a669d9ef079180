import type { VectorProps } from './types';

export type * from './types';

export const loadVector = async () => {};

export const Vector = (_drawing: VectorProps) => null;
