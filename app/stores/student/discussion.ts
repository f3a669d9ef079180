import { pageKey } from '@/foundation/commonUtils';
import type {
  Account,
  AuthorSummary,
  DiscussionComment,
  DiscussionFile,
  DiscussionPost,
  PickedAttachment,
  SendResult,
} from '@/foundation/records';
import {
  classScheduleRef,
  discussionCommentsRef,
  discussionFilesRef,
  discussionRef,
} from '@/foundation/refs/classRefs';
import { createId } from '@/foundation/refs/cloudRefs';
import { postFilePath } from '@/foundation/storedNames';
import { statusObj } from '@/foundation/tables/commonTables';
import { cloud, type Release } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { once } from '../actions';
import { NOTHING_NEW, tellEnd } from '@/foundation/outbox';
import { pagesIn, readPage } from '../paging';
import { watchList } from '../reads';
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
    const { account, selectedClass, stores } = this;
    const { key: classKey = '', term } = selectedClass;
    const files = attachments.map((file) => ({ storedAs: postFilePath(file.type, file.filename), ...file }));
    const what = { author: authorOf(account), classKey, termKey: term?.key };
    const result = await once(this, 'loadingPostDiscussion', () =>
      stores.outbox.send('post', classKey, { text, files, what }),
    );
    if (result) tellEnd(result, done);
    return result ?? NOTHING_NEW;
  },

  async onPostComment(
    this: StudentStore,
    postKey: string,
    text: string,
    done?: (isSent: boolean) => void,
  ): Promise<SendResult> {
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
    const ref = documentIn(discussionCommentsRef(term?.key, classKey, postKey), comment.key);
    const result = await this.stores.outbox.send('comment', postKey, { text, what: { comment, ref } });
    tellEnd(result, done);
    return result;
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
