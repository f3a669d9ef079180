import { pageKey } from '@/foundation/commonUtils';
import type {
  Account,
  AuthorSummary,
  DiscussionComment,
  DiscussionFile,
  DiscussionPost,
  PickedAttachment,
  SendResult,
  StoredFile,
} from '@/foundation/records';
import {
  classScheduleRef,
  discussionCommentsRef,
  discussionFilesRef,
  discussionRef,
} from '@/foundation/refs/classRefs';
import { createId } from '@/foundation/refs/cloudRefs';
import { statusObj } from '@/foundation/tables/commonTables';
import { cloud, type Release } from '@/platform/cloud';
import { documentIn, SERVER_TIME } from '@/platform/cloud/values';
import { once, same } from '../actions';
import { pagesIn, readPage } from '../paging';
import { watchList } from '../reads';
import { hasContent, namesOf, NOTHING_NEW, uploadAttachments } from '../uploads';
import { tryToWrite } from '../tryToWrite';
import { sameClass, watchSelectedClass } from './classSelection';
import type { StudentStore } from './StudentStore';

const authorOf = ({ displayName, photoURL, email, full_name, fileUrl, key = '' }: Account): AuthorSummary => ({
  displayName,
  photoURL: photoURL ?? null,
  email,
  full_name,
  fileUrl,
  key,
});

const readPosts = ({ selectedClass, discussionOffSite }: StudentStore, behind?: DiscussionPost) =>
  readPage(discussionRef(selectedClass.term?.key, selectedClass.key), discussionOffSite, behind);

/** Writes the post together with its files, so that nobody ever sees it without them. */
async function publish(
  store: StudentStore,
  text: string,
  attachments: readonly PickedAttachment[],
  isSameAccount: () => boolean,
): Promise<SendResult> {
  const { account, selectedClass } = store;
  const classKey = selectedClass.key;
  const termKey = selectedClass.term?.key;
  const key = createId();
  const uploads = await store.uploadFilesDiscussion(attachments);
  const failedFiles = namesOf(uploads);
  if (!isSameAccount() || !hasContent(text, uploads)) return { sent: false, failedFiles };

  const post = {
    key,
    id: key,
    page_key: pageKey(),
    status: statusObj.active,
    isEdit: false,
    isDeleted: false,
    created_by: authorOf(account),
    created_date: SERVER_TIME,
    discussion: text,
    classKey,
    termKey,
  };
  // They are read in the order of their keys, which so is that in which they were picked.
  const keys = uploads.uploaded.map(createId).sort();
  const files = uploads.uploaded.map(({ type, fileName, downloadUrl }, index): DiscussionFile => {
    return { key: keys[index] ?? createId(), type, filename: fileName, downloadUrl };
  });
  const sent = await tryToWrite(
    'post',
    { set: documentIn(discussionRef(termKey, classKey), key), fields: post },
    ...files.map((file) => ({ set: documentIn(discussionFilesRef(termKey, classKey, key), file.key), fields: file })),
  );
  return { sent, failedFiles };
}

const pages = pagesIn('posts', {
  list: 'discussions',
  last: 'lastVisibleDiscussion',
  loading: 'loadingDiscussion',
  more: 'moreLoadingDiscussion',
  refreshing: 'refreshLoadingDiscussion',
});

export const discussion = {
  async onPostDiscussion(
    this: StudentStore,
    text: string,
    attachments: readonly PickedAttachment[],
    done?: (isSent: boolean) => void,
  ): Promise<SendResult> {
    const isSameAccount = same(() => this.uid);
    const result = await once(this, 'loadingPostDiscussion', () => publish(this, text, attachments, isSameAccount));
    if (!result) return NOTHING_NEW;
    if (isSameAccount()) done?.(result.sent);
    return result;
  },

  async uploadFilesDiscussion(
    this: StudentStore,
    attachments: readonly PickedAttachment[],
    done?: (files: readonly StoredFile[]) => void,
  ) {
    const uploads = await uploadAttachments(attachments, (type) => `discussion/${type}s`);
    done?.(uploads.uploaded);
    return uploads;
  },

  async onPostComment(this: StudentStore, postKey: string, text: string, done?: (isSent: boolean) => void) {
    const { term, key: classKey } = this.selectedClass;
    const now = new Date();
    const comment: DiscussionComment = {
      key: createId(),
      page_key: pageKey(now),
      comment: text,
      created_by: authorOf(this.account),
      created_date: now,
      isDeleted: false,
      status: statusObj.active,
    };
    const comments = discussionCommentsRef(term?.key, classKey, postKey);
    const isSent = await tryToWrite('comment', { set: documentIn(comments, comment.key), fields: comment });
    done?.(isSent);
  },

  /** Tells whether the posts could be read. */
  fetchDiscussion(this: StudentStore): Promise<boolean> {
    return pages.load(this, sameClass(this), () => readPosts(this));
  },

  /** `false` when they could not be read. */
  async fetchMoreDiscussion(this: StudentStore, done?: (posts: readonly DiscussionPost[]) => void): Promise<boolean> {
    const isRead = await pages.next(this, (behind) => readPosts(this, behind));
    done?.(this.discussions);
    return isRead;
  },

  fetchRefreshDiscussion(this: StudentStore): Promise<boolean> {
    const isSameClass = sameClass(this);
    const { term, key } = this.selectedClass;
    return pages.refresh(this, isSameClass, async () => {
      const [schedule, page] = await Promise.all([cloud.get(classScheduleRef(term?.key, key)), readPosts(this)]);
      if (isSameClass()) {
        this.totalCurrentDiscussion = schedule.fields?.totalDiscussion ?? 0;
        this.totalDiscussionUpComming = 0;
      }
      return page;
    });
  },

  /** Counts the posts that are added from now on. */
  fetchSelectedDiscussion(this: StudentStore) {
    this.totalCurrentDiscussion = this.selectedClass.totalDiscussion ?? 0;
    watchSelectedClass(this, 'class of discussion', ({ totalDiscussion }) => {
      this.totalDiscussionUpComming = Math.max(0, (totalDiscussion ?? 0) - this.totalCurrentDiscussion);
    });
  },

  /** For the page of all posts when it closes. */
  releaseDiscussion(this: StudentStore) {
    this.ofClass.release('class of discussion');
  },

  /** Keeps the comments of the post that is open. What it returns ends that. */
  fetchComment(this: StudentStore, postKey: string, done?: (comments: readonly DiscussionComment[]) => void): Release {
    const { term, key } = this.selectedClass;
    this.comments = [];
    return this.ofClass.hold('post comments', () =>
      watchList(
        'comments',
        { ...discussionCommentsRef(term?.key, key, postKey), orderBy: [['page_key']] },
        (comments) => {
          this.comments = comments;
          done?.(comments);
        },
      ),
    );
  },

  fetchFiles(this: StudentStore, postKey: string, done: (files: readonly DiscussionFile[]) => void): Release {
    const { term, key } = this.selectedClass;
    return this.ofClass.hold('post files', () => watchList('files', discussionFilesRef(term?.key, key, postKey), done));
  },
};
