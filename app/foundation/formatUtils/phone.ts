import { alert } from '@/platform/alerts';
import { openLink } from '@/platform/links';
import { asText } from '../html/markup';
import type { Maybe } from '../records/common';
import { latinDigits } from '../typedDigits';

/**
 * A Cambodian number as "0" and its digits, however it was written, also by a spreadsheet that took it for a number. Null
 * for any other text. A local number may itself begin with 855, so its length decides. A parent's account has this id.
 */
export function parentPhone(written: unknown): string | null {
  // Schools add remarks such as "(mother)".
  const text = latinDigits(asText(written)).replace(/\(\D*\)|[^\p{L}\d+]/gu, '');
  const [, number] = /^(?:(?:\+|00)?855)?0*([1-9]\d{7,8})$/.exec(text) ?? [];
  return number ? `0${number}` : null;
}

export const mobileValidate = (text: string): boolean => parentPhone(text) !== null;

/** "+855(12) 345-678" or "(012) 345-678" */
export function formatPhoneNumber(value: unknown): string {
  const digits = String(value ?? '').replace(/\D/g, '');
  const [, country, ...short] = /^(855)?(\d{2})(\d{3})(\d{3})$/.exec(digits) ?? [];
  const [area, first, last] = short.length ? short : (/(\d{3})(\d{3})(\d{3})$/.exec(digits)?.slice(1) ?? []);
  return area ? `${country ? '+855' : ''}(${area}) ${first}-${last}` : '';
}

/** The numbers in a text such as "023 880 880/012 345 678", however they are set apart. */
export const phoneNumbersIn = (phone: Maybe<string>): readonly string[] =>
  asText(phone)
    .split(/[/,;|\n]/)
    .filter((number) => number.trim());

/** The number as people write it. A spreadsheet loses the 0, without which nobody answers. */
export function phoneText(stored: unknown): string {
  const number = asText(stored);
  return /^[1-9]/.test(number) ? (parentPhone(number) ?? number) : number;
}

/** Opens the phone's dialer with the number. */
export async function callNumber(number: string): Promise<void> {
  if (!(await openLink(`tel:${phoneText(number)}`))) alert('Phone number is not available');
}
