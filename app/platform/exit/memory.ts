import type { ExitApp } from './types';

export const exitApp: ExitApp = () => {};
