/** A formula as a drawing. */
export interface Formula {
  /** Its lines have the colour `currentColor`. */
  readonly svg: string;
  /** In units of ex, the height of a small letter. */
  readonly width: number;
  readonly height: number;
}

/** Typesets a formula written in TeX. Fails when it can't be read. Each one is typeset once, one after the other. */
export type Typeset = (tex: string) => Promise<Formula>;

/** The formula as a web page that holds nothing else, and tells the app its height. What can't be read stands in red. */
export type FormulaPage = (tex: string) => Promise<string>;
