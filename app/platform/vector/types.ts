export interface VectorProps {
  /** A drawing as SVG text. */
  svg: string;
  width: number;
  height: number;
  /** Takes the place of `currentColor` in it. */
  color?: string;
}
