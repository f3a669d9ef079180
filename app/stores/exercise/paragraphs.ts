/** An element with nothing but plain words in it. */
const PLAIN_ELEMENT = /<[A-Za-z0-9]*>([^<*>;]*)<\/[A-Za-z0-9]*>/;

/** The paragraphs of an article. What is not written so simply stays as it is, with its signs. */
export const paragraphsOf = (text: string): readonly string[] =>
  text.split(PLAIN_ELEMENT).filter((piece) => piece.trim());
