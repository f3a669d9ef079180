/** A formula as a drawing. */
export interface Formula {
  /** Its lines have the colour `currentColor`. */
  readonly svg: string;
  /** In units of ex, the height of a small letter. */
  readonly width: number;
  readonly height: number;
}

/**
 * Typesets a formula written in TeX, one after the other and each once. One that can't be read gives nothing. With
 * `isInline` fractions and sums are small, as within a line of text.
 */
export type Typeset = (tex: string, isInline?: boolean) => Promise<Formula | null>;
