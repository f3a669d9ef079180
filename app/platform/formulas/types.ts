/** A formula as a drawing. */
export interface Formula {
  /** Its lines have the colour `currentColor`. */
  readonly svg: string;
  /** In units of ex, the height of a small letter. */
  readonly width: number;
  readonly height: number;
}

/**
 * Typesets a formula written in TeX. The same one is only done once, and one that can't be read gives null. `isInline`
 * makes fractions and sums small, as within a line of text.
 */
export type Typeset = (tex: string, isInline?: boolean) => Promise<Formula | null>;
