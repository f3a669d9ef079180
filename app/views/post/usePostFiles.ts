import { useEffect, useRef, useState } from 'react';
import { pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { DiscussionPost, Maybe, SelectedClass } from '@/foundation/records';
import { discussionFilesRef } from '@/foundation/refs/classRefs';
import { cloud, CloudError } from '@/platform/cloud';
import { untilClosed } from '@/ui/untilClosed';
import { type PostFiles, sortFiles } from './files';

const none = sortFiles([]);

/** Lists take down the cards that are far from view, and make them anew when somebody comes back to them. */
const known = new WeakMap<DiscussionPost, PostFiles>();

async function readFiles(termKey: Maybe<string>, classKey: string, postKey: string) {
  const answer = await cloud.find(discussionFilesRef(termKey, classKey, postKey));
  if (answer.fromCache && !answer.documents.length) throw new CloudError('offline');
  return sortFiles(pushToArray(answer));
}

/**
 * The files of a post, read once. Nothing until the school has answered. A post whose files can't be read shows without
 * them, and `refreshes`, the count of the list's refreshes, has them read again.
 */
export function usePostFiles(selectedClass: Maybe<SelectedClass>, post: DiscussionPost, refreshes: number) {
  const { key: classKey, term } = selectedClass ?? {};
  const [files, setFiles] = useState(known.get(post));
  const isRead = useRef(!!files);
  useEffect(() => {
    if (!classKey || isRead.current) return;
    const outcome = readFiles(term?.key, classKey, post.key).then(
      (found) => {
        isRead.current = true;
        known.set(post, found);
        return found;
      },
      (error) => {
        logFailure('post files', error);
        return none;
      },
    );
    return untilClosed(outcome, setFiles);
  }, [term?.key, classKey, post, refreshes]);
  return files;
}
