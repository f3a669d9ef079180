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
import { discussionCommentsRef, discussionFilesRef, discussionRef } from '@/foundation/refs/classRefs';
import { createId } from '@/foundation/refs/cloudRefs';
import { schoolTime } from '@/foundation/schoolTime';
import { postFilePath } from '@/foundation/storedNames';
import { statusObj } from '@/foundation/tables/commonTables';
import type { Release } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { once } from '../base/actions';
import type { ClassStore } from './classStore';
import { NOTHING_NEW, tellEnd } from '@/foundation/outbox';
import { pagesIn } from '../base/paging';
import { type Watched, watchList } from '../base/reads';
import { inTime } from './inTime';
import { countAdded, countAnew } from './sameClass';

const authorOf = ({ displayName, photoURL, email, full_name, fileUrl, key = '' }: Account): AuthorSummary => ({
  displayName,
  photoURL: photoURL ?? null,
  email,
  full_name,
  fileUrl,
  key,
});

const postsOf = ({ selectedClass: { term, key }, discussionOffSite }: ClassStore) => ({
  ...discussionRef(term?.key, key),
  limit: discussionOffSite,
});

const writtenAt = ({ created_date }: DiscussionPost | DiscussionComment) => created_date;

const pages = pagesIn(
  postsOf,
  {
    list: 'discussions',
    last: 'lastVisibleDiscussion',
    loading: 'loadingDiscussion',
    more: 'moreLoadingDiscussion',
    refreshing: 'refreshLoadingDiscussion',
  },
  (posts) => inTime(posts, writtenAt, 'desc'),
);

export const discussion = {
  async onPostDiscussion(
    this: ClassStore,
    text: string,
    attachments: readonly PickedAttachment[],
    done?: (isSent: boolean) => void,
  ): Promise<SendResult> {
    const { account, selectedClass, stores, isLecturer } = this;
    const { key: classKey = '', term } = selectedClass;
    const files = attachments.map((file) => ({ storedAs: postFilePath(file.type, file.filename), ...file }));
    const what = { author: authorOf(account), classKey, termKey: term?.key, isLecturer };
    const result = await once(this, 'loadingPostDiscussion', () =>
      stores.outbox.send('post', classKey, { text, files, what }),
    );
    if (result) tellEnd(result, done);
    return result ?? NOTHING_NEW;
  },

  async onPostComment(
    this: ClassStore,
    postKey: string,
    text: string,
    done?: (isSent: boolean) => void,
  ): Promise<SendResult> {
    const { term, key: classKey } = this.selectedClass;
    const now = schoolTime();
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

  fetchDiscussion(this: ClassStore): Promise<void> {
    return pages.load(this);
  },

  async fetchMoreDiscussion(this: ClassStore, done?: (posts: readonly DiscussionPost[]) => void): Promise<void> {
    await pages.next(this);
    done?.(this.discussions);
  },

  async fetchRefreshDiscussion(this: ClassStore): Promise<void> {
    await Promise.all([pages.refresh(this), countAnew(this, 'Discussion')]);
  },

  /** Puts new posts above those that are shown, and so leaves whoever reads further down in their place. */
  async fetchNewDiscussion(this: ClassStore): Promise<void> {
    await Promise.all([pages.renew(this), countAnew(this, 'Discussion')]);
  },

  /** Watches how many posts are added from now on. */
  fetchSelectedDiscussion(this: ClassStore): Release {
    return countAdded(this, 'Discussion');
  },

  /** Watches the comments of the open post. */
  fetchComment(this: ClassStore, postKey: string, done?: (comments: readonly DiscussionComment[]) => void): Watched {
    const { term, key } = this.selectedClass;
    this.comments = [];
    return watchList(this.ofClass, 'post comments', discussionCommentsRef(term?.key, key, postKey), (found) => {
      this.comments = inTime(found, writtenAt);
      done?.(this.comments);
    });
  },

  fetchFiles(this: ClassStore, postKey: string, done: (files: readonly DiscussionFile[]) => void): Watched {
    const { term, key } = this.selectedClass;
    return watchList(this.ofClass, 'post files', discussionFilesRef(term?.key, key, postKey), done);
  },
};
