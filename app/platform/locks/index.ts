export type * from './types';

/** A phone runs the app once. */
export { oneAtATime } from './queue';
