import type { LogFailure } from './types';

export const logFailure: LogFailure = () => {};
