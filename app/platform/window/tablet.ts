import type { WindowSize } from './types';

/** By the shorter side, or a phone on its side would count as a tablet. */
export const isTabletWindow = ({ width, height }: WindowSize) => Math.min(width, height) >= 600;
