import { asText } from '@/foundation/html/markup';
import { storedText } from '@/foundation/html/storedText';

/** The text of a post as HTML. Some programs of the school store HTML, others plain text such as "x<y". */
export function captionHtml(stored: string): string {
  const text = asText(stored);
  return storedText(text) === text ? text.replaceAll('&', '&amp;').replaceAll('<', '&lt;') : text;
}
