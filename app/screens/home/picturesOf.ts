import type { Announcement } from '@/foundation/records';
import type { ViewedFile } from '@/foundation/routes';

/** An item's pictures, as the page that shows them large takes them. */
export const picturesOf = ({ files }: Announcement): readonly ViewedFile[] =>
  (files ?? []).map(({ downloadUrl }) => ({ type: 'image', downloadUrl }));
