import type { WhenIdle } from './types';

export const whenIdle: WhenIdle = () => {};
