/** A chapter of the grammar course, or a unit of one. */
export interface GrammarPart {
  readonly key?: string;
  readonly name?: string;
  /** False for a chapter, and only there. */
  readonly section?: boolean;
  /** The id of a unit's chapter. */
  readonly lessonKey?: string;
}

export interface GrammarPage {
  readonly name?: string;
  readonly content?: string;
}
