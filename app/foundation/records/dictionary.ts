/** A word in the dictionary, as its service sends it. Any part may be missing. */
export interface DictionaryEntry {
  /** One for each part of speech, such as noun or verb. */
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
