import { asText } from '../html/markup';
import type { Maybe } from '../records/common';

export const stringToArray = (text: string): readonly string[] => asText(text).match(/[A-Za-z]+/g) ?? [];

export const removeSpace = (text?: Maybe<string>): string => asText(text).replace(/\s+/g, '-');

export const removeSpecialStr = (text?: Maybe<string>): string => asText(text).replace(/[^A-Za-z0-9]/g, '');

export const removeSpecialStrAdd_ = (text?: Maybe<string>): string => asText(text).replace(/[^A-Za-z0-9]/g, '-');

/** An address with a percent sign of its own, such as `50% off.jpg`, stays as it is. */
export function decodeAddress(address: string): string {
  try {
    return decodeURIComponent(address);
  } catch {
    return address;
  }
}

/** ".pdf" for "book.pdf". A name without a dot counts as an extension: files on devices are named in this way. */
export const splitExtension = (name?: Maybe<string>): string => (name ? `.${asText(name).split('.').pop()}` : '');

export const materialWebIcon = (name: string): string => name.replace('_', '-');

const UNITS = ['Bytes', 'KB', 'MB', 'GB'];

/** 1.5 KB. Some writers store the number of bytes as a text. */
export function fileSize(bytes?: Maybe<number | string>): string | null {
  let size = Number(bytes);
  if (!size) return null;
  let unit = 0;
  while (size > 900 && unit < UNITS.length - 1) {
    size /= 1024;
    unit += 1;
  }
  return `${Number(size.toFixed(2))} ${UNITS[unit]}`;
}
