import { pageKey } from '@/foundation/commonUtils';
import type {
  Act,
  AuthorSummary,
  DiscussionFile,
  DiscussionPost,
  ListedPost,
  Maybe,
  PickedAttachment,
} from '@/foundation/records';
import { discussionFilesRef, discussionRef } from '@/foundation/refs/classRefs';
import { schoolTime } from '@/foundation/schoolTime';
import { statusObj } from '@/foundation/tables/commonTables';
import { CloudError } from '@/platform/cloud';
import { documentIn, SERVER_TIME } from '@/platform/cloud/values';
import type { Kind } from '../outbox/kind';
import { withOwnName } from './ownName';

interface Written {
  readonly author: AuthorSummary;
  readonly classKey: string;
  readonly termKey: Maybe<string>;
  /** Posts of lecturers and their files have slightly different fields. */
  readonly isLecturer?: boolean;
}

type PostAct = Act<Written, PickedAttachment>;

const postOf = ({ id, text = '', what }: PostAct, at: Date): DiscussionPost => ({
  key: id,
  page_key: pageKey(at),
  status: statusObj.active,
  isEdit: false,
  isDeleted: false,
  created_by: what.author,
  created_date: at,
  discussion: text,
  classKey: what.classKey,
  termKey: what.isLecturer ? undefined : (what.termKey ?? undefined),
});

/** The files of the post. Until it is sent, they are those on the device. */
function filesOf({ files, what }: PostAct): readonly DiscussionFile[] {
  // Files are read in the order of their keys, so the keys are sorted to keep the order in which they were picked.
  const keys = files.map(({ key }) => key).sort();
  return files.map(({ key, type, filename, downloadUrl, uri, fileType, fileSize, size }, index) => {
    const file = { key: keys[index] ?? key, type, downloadUrl: downloadUrl ?? uri };
    if (!what.isLecturer) return { ...file, filename };
    return { ...file, fileName: filename, name: filename, fileType, fileSize: fileSize ?? size };
  });
}

export const listedPost = (act: PostAct): ListedPost => ({ ...postOf(act, act.at), ownFiles: filesOf(act) });

export const post: Kind<Written, PickedAttachment> = {
  name: 'discussion',
  refusal: () => ['Orvanta International School', 'Your post is failed'],
  proof: ({ id, what }) => documentIn(discussionRef(what.termKey, what.classKey), id),
  async writes(act) {
    const { termKey, classKey } = act.what;
    const files = filesOf(act);
    if (!act.text?.trim() && !files.length) throw new CloudError('invalid');
    const created_by = await withOwnName(act.what.author);
    // With the time when it was written, a post that had to wait would come below newer ones, where nobody sees it.
    const now = schoolTime();
    // Post and files are written together, so that nobody sees the post without them.
    return [
      {
        set: documentIn(discussionRef(termKey, classKey), act.id),
        fields: { ...postOf(act, now), created_by, id: act.id, created_date: act.what.isLecturer ? now : SERVER_TIME },
      },
      ...files.map((file) => ({
        set: documentIn(discussionFilesRef(termKey, classKey, act.id), file.key),
        fields: file,
      })),
    ];
  },
  async show({ what }, { student, lecturer }) {
    for (const store of [student, lecturer]) {
      if (store?.selectedClass.key === what.classKey) await store.fetchNewDiscussion();
    }
    return true;
  },
};
