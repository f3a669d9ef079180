import type { Announcement } from '@/foundation/records';
import { getImageSize } from '@/platform/imageSize';
import type { ImageSize } from '@/platform/imageSize/types';
import { isShipped, TransformImageSameTokenNo } from '@/services/thumbnails';
import { fetchPictures } from '@/ui/Picture';

export interface PopupPicture extends ImageSize {
  readonly item: Announcement;
  readonly uri: string;
}

/** Loads the small copy of the announcement's picture, or else the original. Null if neither can be loaded. */
export async function fetchPopupPicture(item: Announcement): Promise<PopupPicture | null> {
  const uri = item.files?.[0]?.downloadUrl;
  const small = TransformImageSameTokenNo({ uri }, '720');
  for (const address of [small && !isShipped(small) && small.uri, uri]) {
    if (!address || !(await fetchPictures([address]).catch(() => false))) continue;
    const size = await getImageSize(address).catch(() => null);
    if (size?.width && size.height) return { item, uri: address, ...size };
  }
  return null;
}

/** The space beside the picture, on both sides together. */
const BESIDE = 30;

/** The size of the picture: nearly as wide as an upright window, or two thirds as high as a wide one. */
export function popupSize(picture: ImageSize, window: ImageSize): ImageSize {
  const most = Math.min(window.width, window.height) - BESIDE;
  const shape = picture.height / picture.width;
  const isUpright = window.height > window.width;
  const width = isUpright ? most : most / 1.5 / shape;
  // Reduced if the picture is too tall or too wide for that.
  const fitting = Math.min(width, window.width - BESIDE, (window.height - BESIDE) / shape);
  return { width: fitting, height: fitting * shape };
}
