/** A word in the dictionary, as its service answers. People outside the app write it: every part may be missing. */
export interface DictionaryEntry {
  /** One for each kind of word that it can be. */
  readonly lexicalEntries?: readonly LexicalEntry[];
}

export interface LexicalEntry {
  /** The word, with underscores for blanks. */
  readonly text?: string;
  readonly lexicalCategory?: { readonly text?: string };
  readonly pronunciations?: readonly Pronunciation[];
  readonly entries?: readonly { readonly senses?: readonly Sense[] }[];
}

export interface Pronunciation {
  readonly phoneticNotation?: string;
  readonly phoneticSpelling?: string;
  readonly audioFile?: string;
}

/** One meaning of a word. */
export interface Sense {
  readonly definitions?: readonly string[];
  readonly examples?: readonly { readonly text?: string }[];
  readonly synonyms?: readonly { readonly text?: string }[];
}
