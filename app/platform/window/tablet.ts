import type { WindowSize } from './types';

/** A phone that lies on its side is still one. */
export const isTabletWindow = ({ width, height }: WindowSize) => Math.min(width, height) >= 600;
