import { filled } from '@/foundation/commonUtils';
import type { Announcement } from '@/foundation/records';
import type { ViewedFile } from '@/foundation/routes';

/** The pictures of an announcement, for the page that shows them in full screen. */
export const picturesOf = ({ files }: Announcement): readonly ViewedFile[] =>
  filled(files).map(({ downloadUrl }) => ({ type: 'image', downloadUrl }));
