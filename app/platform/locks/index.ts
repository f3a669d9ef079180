export type * from './types';

/** On phones the app runs only once, so there are no other tabs to wait for. */
export { oneAtATime } from './queue';
