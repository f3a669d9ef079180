import { storedText } from '@/foundation/html/storedText';

/** The text of a post as HTML. Some programs of the school store HTML, others plain text such as "x<y". */
export const captionHtml = (text: string) =>
  storedText(text) === text ? text.replaceAll('&', '&amp;').replaceAll('<', '&lt;') : text;
