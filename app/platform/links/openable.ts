/** These schemes run code in the app's page or show files of the device. */
const REFUSED = ['javascript', 'data', 'vbscript', 'blob', 'file'];

/**
 * The text without invisible characters at its ends, which browsers skip. Khmer texts often hold them between words.
 */
const WITHIN = /^[\s\p{C}]*(.*[^\s\p{C}])?/su;
const CONTROLS = /\p{Cc}/gu;

/** Phones would open a browser with this, and browsers fail. */
const NO_HOST = /^https?:\/*[^/?#]*\s/i;

/** The link in a form that can be opened. Null for a text without a scheme, and for one that is not safe. */
export function openable(link: string | null | undefined): string | null {
  if (typeof link !== 'string') return null;
  const [, text = ''] = WITHIN.exec(link) ?? [];
  const address = text.replace(CONTROLS, '');
  const scheme = /^([a-z][a-z\d+.-]*):./i.exec(address)?.[1];
  return scheme && !REFUSED.includes(scheme.toLowerCase()) && !NO_HOST.test(address) ? address : null;
}
