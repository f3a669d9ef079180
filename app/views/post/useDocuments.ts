import type { DiscussionFile } from '@/foundation/records';
import { openFile } from '@/ui/openFile';
import { useOpening } from '@/ui/useOpening';
import { nameOf } from './files';

const openDocument = (file: DiscussionFile) => openFile(file.downloadUrl, `${file.key}${nameOf(file)}`, nameOf(file));

/** Opens documents of a post in other apps. */
export function useDocuments() {
  const { opened, open } = useOpening<DiscussionFile>();
  return { previewing: !!opened, onOpen: (file: DiscussionFile) => open(file, openDocument) };
}
