import type { Announcement } from '@/foundation/records';
import { getImageSize } from '@/platform/imageSize';
import type { ImageSize } from '@/platform/imageSize/types';
import { isShipped, TransformImageSameTokenNo } from '@/services/thumbnails';
import { fetchPictures } from '@/ui/Picture';

export interface PopupPicture extends ImageSize {
  readonly item: Announcement;
  readonly uri: string;
}

/** Has the announcement's picture at hand, or nothing when it can't be had: the small copy, or else the picture itself. */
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

/** Room that stays beside the picture, on both sides together. */
const BESIDE = 30;

/** How large a picture pops up in a window: nearly as wide as the window, or two thirds as high as one that lies. */
export function popupSize(picture: ImageSize, window: ImageSize): ImageSize {
  const most = Math.min(window.width, window.height) - BESIDE;
  const shape = picture.height / picture.width;
  const isUpright = window.height > window.width;
  const width = isUpright ? most : most / 1.5 / shape;
  // A tall or a wide picture would not fit in.
  const fitting = Math.min(width, window.width - BESIDE, (window.height - BESIDE) / shape);
  return { width: fitting, height: fitting * shape };
}
