import type { PhotoOptions } from './types';

/** The size of a picture inside its bounds, in its own proportions. It never grows. */
export function fit(width: number, height: number, { maxWidth = width, maxHeight = height }: PhotoOptions) {
  const scale = Math.min(1, maxWidth / width, maxHeight / height);
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}
