import { storedText } from '@/foundation/html/storedText';

/** What a post says, to be drawn as HTML. Some pages of the school store HTML, others what was typed: "x<y". */
export const captionHtml = (text: string) =>
  storedText(text) === text ? text.replaceAll('&', '&amp;').replaceAll('<', '&lt;') : text;
