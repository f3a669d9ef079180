import { oneAtATime as inThisTab } from './queue';
import type { OneAtATime } from './types';

export type * from './types';

/** Old browsers, and pages without https, have no locks: there each tab keeps order only within itself. */
const locks: LockManager | undefined = navigator.locks;

export const oneAtATime: OneAtATime = (name, work) => (locks ? locks.request(name, work) : inThisTab(name, work));
