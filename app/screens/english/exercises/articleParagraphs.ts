import { htmlToString } from '@/foundation/formatUtils';

/** A plain element, such as a paragraph of words alone. Its content is a piece of its own. */
const ELEMENT = /<[A-Za-z0-9]*>([^<*>;]*)<\/[A-Za-z0-9]*>/;

/** An article is stored as elements with words between them. Each is a paragraph, and so is what stands between two. */
export const articleParagraphs = (text = ''): readonly string[] =>
  text
    .split(ELEMENT)
    .map(htmlToString)
    .filter((paragraph) => paragraph.trim());
