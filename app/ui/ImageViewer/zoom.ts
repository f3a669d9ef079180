/** How a picture is shown in its frame: first scaled about the middle, then moved. */
export interface Zoom {
  readonly scale: number;
  readonly x: number;
  readonly y: number;
}

export interface Frame {
  readonly width: number;
  readonly height: number;
}

export interface Point {
  readonly x: number;
  readonly y: number;
}

export const WHOLE: Zoom = { scale: 1, x: 0, y: 0 };
const LARGEST = 6;
/** The scale after a double tap. */
export const CLOSE_UP = 2.5;

const between = (low: number, value: number, high: number) => Math.min(Math.max(value, low), high);

/** Keeps the picture at least as large as its frame, and its edges outside of it. */
export function settle({ scale, x, y }: Zoom, { width, height }: Frame): Zoom {
  const size = between(1, scale, LARGEST);
  const [right, down] = [((size - 1) * width) / 2, ((size - 1) * height) / 2];
  return { scale: size, x: between(-right, x, right), y: between(-down, y, down) };
}

/** Scales the picture so that the point `at` moves to `to`. Both are seen from the middle of the frame. */
export function zoomTo(from: Zoom, scale: number, at: Point, to: Point = at): Zoom {
  const size = between(0.7, scale, LARGEST * 1.2);
  const factor = size / from.scale;
  return { scale: size, x: to.x - (at.x - from.x) * factor, y: to.y - (at.y - from.y) * factor };
}
