import type { CanStart, FetchOwn, FinishFirst, IsInUse, WhenReplaced } from './types';

export type * from './types';

// Phones have all files of their version.
export const whenReplaced: WhenReplaced = () => () => {};
export const canStart: CanStart = async () => true;
export const fetchOwn: FetchOwn = (address) => fetch(address);
export const isInUse: IsInUse = () => false;
export const finishFirst: FinishFirst = (work) => work;
