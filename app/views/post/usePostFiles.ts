import { useState } from 'react';
import { pushToArray } from '@/foundation/commonUtils';
import type { DiscussionPost, Maybe, SelectedClass } from '@/foundation/records';
import { discussionFilesRef } from '@/foundation/refs/classRefs';
import { cloud, CloudError } from '@/platform/cloud';
import { useLoad } from '@/ui/useLoad';
import { type PostFiles, sortFiles } from './files';

const none = sortFiles([]);

/** Remembered here, since lists remove cards that are far from view and make them again later. */
const known = new WeakMap<DiscussionPost, PostFiles>();

async function readFiles(termKey: Maybe<string>, classKey: string, postKey: string) {
  const answer = await cloud.find(discussionFilesRef(termKey, classKey, postKey));
  if (answer.fromCache && !answer.documents.length) throw new CloudError('offline');
  return sortFiles(pushToArray(answer));
}

/**
 * The files of a post. Undefined until the school has answered. If they can't be read, the post is shown without them.
 */
export function usePostFiles(selectedClass: Maybe<SelectedClass>, post: DiscussionPost) {
  const { key: classKey, term } = selectedClass ?? {};
  const [files, setFiles] = useState(known.get(post));
  useLoad(`files of ${classKey} ${post.key}`, async () => {
    if (!classKey || known.has(post)) return;
    try {
      const found = await readFiles(term?.key, classKey, post.key);
      known.set(post, found);
      setFiles(found);
    } catch (error) {
      setFiles(none);
      throw error;
    }
  });
  return files;
}
