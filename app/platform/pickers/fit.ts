import type { PhotoOptions } from './types';

/** Fits a picture into its bounds and keeps its proportions. It never gets larger. */
export function fit(width: number, height: number, { maxWidth = width, maxHeight = height }: PhotoOptions) {
  const scale = Math.min(1, maxWidth / width, maxHeight / height);
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}
