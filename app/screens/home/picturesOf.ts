import type { Announcement, Maybe, StoredFile } from '@/foundation/records';
import type { ViewedFile } from '@/foundation/routes';

/**
 * The pictures of an announcement, for the page that shows them in full screen. Other programs of the school write
 * announcements too, and may store something else in place of the list.
 */
export const picturesOf = ({ files }: Announcement): readonly ViewedFile[] =>
  Array.isArray(files)
    ? files.map((file: Maybe<StoredFile>) => ({ type: 'image', downloadUrl: file?.downloadUrl }))
    : [];
