import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { openLink } from '@/platform/links';

/**
 * The address in what somebody typed or pasted, such as a whole invitation: the first one in the text. Many people leave
 * out `https://`.
 */
export function addressIn(text: string): string {
  const [found] = /[a-z][a-z\d+.-]*:\/\/[^\s<>"'`\\\]]+/i.exec(text) ?? [];
  if (!found) return `https://${text.trim()}`;
  // What follows the address belongs to the sentence, or to the brackets around it.
  const address = found.replace(/[.,;:!?*។]+$/, '');
  return address.includes('(') ? address : address.replace(/\).*$/, '');
}

/** Opens the link that somebody typed, and tells the person if nothing opens. */
export async function openTypedLink(text: string) {
  if (!(await openLink(addressIn(text)))) alert(strings('linkNotOpened'), text);
}
