import { useEffect, useRef, useState } from 'react';
import { pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { Maybe, SelectedClass } from '@/foundation/records';
import { discussionFilesRef } from '@/foundation/refs/classRefs';
import { cloud, CloudError } from '@/platform/cloud';
import { untilClosed } from '@/ui/untilClosed';
import { type PostFiles, sortFiles } from './files';

const none = sortFiles([]);

async function readFiles(termKey: Maybe<string>, classKey: string, postKey: string) {
  const answer = await cloud.find(discussionFilesRef(termKey, classKey, postKey));
  if (answer.fromCache && !answer.documents.length) throw new CloudError('offline');
  return sortFiles(pushToArray(answer));
}

/**
 * The files of a post, read once. Nothing until the school has answered. A post whose files can't be read shows without
 * them, and `refreshes`, the count of the list's refreshes, has them read again.
 */
export function usePostFiles(selectedClass: Maybe<SelectedClass>, postKey: string, refreshes: number) {
  const { key: classKey, term } = selectedClass ?? {};
  const [files, setFiles] = useState<PostFiles>();
  const isRead = useRef(false);
  useEffect(() => {
    if (!classKey || isRead.current) return;
    const outcome = readFiles(term?.key, classKey, postKey).then(
      (found) => {
        isRead.current = true;
        return found;
      },
      (error) => {
        logFailure('post files', error);
        return none;
      },
    );
    return untilClosed(outcome, setFiles);
  }, [term?.key, classKey, postKey, refreshes]);
  return files;
}
