import type { ClassMaterial, Maybe } from '@/foundation/records';
import { likeLessonRef } from '@/foundation/refs/classRefs';
import type { Navigation } from '@/foundation/routes';
import { documentIn, SERVER_TIME } from '@/platform/cloud/values';
import { materialsOf, opensAsBook, selectTopic } from '../openClass/classLessons';
import { pagesIn } from '../base/paging';
import { tryToWrite } from '../base/tryToWrite';
import { countAdded, countAnew } from '../openClass/sameClass';
import type { StudentStore } from './StudentStore';

const pages = pagesIn((store: StudentStore) => ({ ...materialsOf(store), limit: store.lessonOffSite }), {
  list: 'data',
  last: 'lastVisibleLesson',
  loading: 'loadingLesson',
  more: 'moreLoadingLesson',
  refreshing: 'refreshLoadingLesson',
});

export const lessons = {
  fetchClassMaterial(this: StudentStore): Promise<void> {
    this.data = [];
    this.lastVisibleLesson = null;
    return pages.load(this);
  },

  async fetchMoreLesson(this: StudentStore, done?: (lessons: readonly ClassMaterial[]) => void): Promise<void> {
    await pages.next(this);
    done?.(this.data);
  },

  async fetchRefreshLesson(this: StudentStore): Promise<void> {
    await Promise.all([pages.refresh(this), countAnew(this, 'Lesson')]);
  },

  /** Watches how many lessons are added from now on. */
  fetchSelectedLesson(this: StudentStore) {
    this.unsubscribeLessonRef = countAdded(this, 'Lesson');
  },

  fetchSelectedTopic(this: StudentStore, material: ClassMaterial, navigation: Navigation) {
    selectTopic(this, material);
    this.exerciseAnswer = null;
    this.exerciseScore = 0;
    navigation.navigate(opensAsBook(material) ? 'VIEW_LESSON_BOOK' : 'VIEW_LESSON');
  },

  /** The like on a lesson's card, which is stored apart from the one on its page. `likedKey` takes it back. */
  async likeUnLikeLesson(
    this: StudentStore,
    termKey: string,
    classKey: string,
    materialKey: string,
    likedKey?: Maybe<string>,
  ) {
    const { uid } = this;
    const likes = likeLessonRef(termKey, classKey, materialKey);
    const like = { key: uid, classKey, termKey, createdDate: SERVER_TIME, createdBy: uid, studentAccount: true };
    if (likedKey) await tryToWrite('error unlike', { delete: documentIn(likes, likedKey) });
    else await tryToWrite('error like', { set: documentIn(likes, uid), fields: like });
  },
};
