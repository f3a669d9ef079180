export interface VectorProps {
  /** A drawing as SVG text. */
  svg: string;
  width: number;
  height: number;
  /** Replaces `currentColor` in the drawing. */
  color?: string;
}
