import { htmlToString } from '@/foundation/formatUtils';
import { asText } from '@/foundation/html/markup';

/** An element that contains only text, without attributes. */
const ELEMENT = /<[A-Za-z0-9]*>([^<*>;]*)<\/[A-Za-z0-9]*>/;

/** Splits an article into paragraphs. Each element is one, and so is the text between two elements. */
export const articleParagraphs = (text?: string): readonly string[] =>
  asText(text)
    .split(ELEMENT)
    .map(htmlToString)
    .filter((paragraph) => paragraph.trim());
