import { useState } from 'react';
import type { DiscussionFile } from '@/foundation/records';
import { openFile } from '@/ui/openFile';
import { nameOf } from './files';

/** Opens the documents of a post in other apps, one at a time. */
export function useDocuments() {
  const [previewing, setPreviewing] = useState(false);
  async function onOpen(file: DiscussionFile) {
    setPreviewing(true);
    await openFile(file.downloadUrl, `${file.key}${nameOf(file)}`, nameOf(file));
    setPreviewing(false);
  }
  return { previewing, onOpen };
}
