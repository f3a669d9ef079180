import { decodeAddress } from '@/foundation/commonUtils/texts';
import { cloud } from '@/platform/cloud';
import type { PictureFile } from '@/foundation/images';
import type { Maybe } from '@/foundation/records/common';

/** A picture that ships with the app, or one at an address. */
export type PictureSource = PictureFile | Readonly<{ uri?: Maybe<string> }>;
type Size = number | string;

const WEB = /^https?:\/\//i;

/** In the browser, a picture that ships with the app has a `uri` too, but only there also a height. */
export const isShipped = (source: PictureSource): source is PictureFile =>
  typeof source === 'number' || 'height' in source;

/** The cloud keeps small copies of `photo/abc.jpg` as `photo/thumbs/abc_200x200.jpg`. */
function smallCopy(path: string, size: Size): string {
  const [, folder = '', stem = '', extension = ''] = /^(.*\/)?(.*?)(\.[^./]*)?$/s.exec(path) ?? [];
  return `${folder}thumbs/${stem}_${size}x${size}${extension}`;
}

/** Splits the address of a stored picture. Its last part is the whole path within the cloud. */
function takeApart(address: string) {
  const [place = '', ...query] = address.split('?');
  const nameAt = place.lastIndexOf('/') + 1;
  return { base: place.slice(0, nameAt), path: decodeAddress(place.slice(nameAt)), query: query.join('?') };
}

/**
 * The small copy of a stored picture. The token in the picture's address opens that too. Null for a file that is not in
 * the cloud.
 */
export function TransformImageSameTokenNo(source: PictureSource, size?: Size): PictureSource | null {
  if (isShipped(source) || !source.uri || /^data:/i.test(source.uri)) return source;
  if (!WEB.test(source.uri)) return null;
  if (!size) return { uri: source.uri };
  const { base, path, query } = takeApart(source.uri);
  return { uri: `${base}${encodeURIComponent(smallCopy(path, size))}${query && `?${query}`}` };
}

/**
 * Asks the cloud for the current address of the small copy, or without a size of the picture itself. Falls back to the
 * known address.
 */
export async function findPicture(address: string, size?: Size): Promise<string> {
  if (!WEB.test(address)) return address;
  const { path } = takeApart(address);
  return cloud.files.addressOf(size ? smallCopy(path, size) : path).catch(() => address);
}
