import { orderByAsc } from '@/foundation/commonUtils';
import type { ClassMaterial, CourseItem, CourseLesson, LessonChapter, Maybe } from '@/foundation/records';
import { teacherProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import type { Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading } from '../base/actions';
import { materialsOf, opensAsBook, selectTopic } from '../openClass/classLessons';
import { pagesIn } from '../base/paging';
import { readList } from '../base/reads';
import { countAdded, countAnew } from '../openClass/sameClass';
import type { LecturerStore } from './LecturerStore';

/** The course that the class follows. */
export const courseOf = ({ instructor, contentKey }: LecturerStore['selectedClass']) =>
  documentIn(collectionIn(documentIn(teacherProfileRef(), instructor?.key), 'courses'), contentKey);

const pages = pagesIn((store: LecturerStore) => ({ ...materialsOf(store), limit: store.lessonOffSite }), {
  list: 'assignedLessons',
  last: 'lastVisibleLesson',
  loading: 'loadingLesson',
  more: 'moreLoadingLesson',
  refreshing: 'refreshLoadingLesson',
});

/** Reads a list to choose from. It is emptied first, since it may hold things of another kind. */
function readChoice<Item extends CourseItem>(
  store: LecturerStore,
  choice: Query<Item> | null,
  sort = (items: readonly Item[]) => items,
): Promise<void> {
  store.lessons = [];
  return loading(store, 'loadingSelectLesson', async (isCurrent) => {
    const found = choice ? await readList(choice) : [];
    if (isCurrent()) store.lessons = sort(found);
  });
}

export const lessons = {
  /** The chapters of the class's course. */
  fetchChapter(this: LecturerStore): Promise<void> {
    const { selectedClass } = this;
    if (!selectedClass.instructor || !selectedClass.contentKey) return readChoice(this, null);
    const chapters = collectionIn<LessonChapter>(courseOf(selectedClass), 'group_lessons');
    return readChoice(this, chapters, (found) => orderByAsc(found, 'page_key'));
  },

  /**
   * Reads the lecturer's materials, or the "lessons" or "group_classwork" of the class's course. With `chapter`, only
   * those of the chapter.
   */
  fetchLessons(this: LecturerStore, kind: string, chapter?: Maybe<LessonChapter>): Promise<void> {
    const { instructor, contentKey } = this.selectedClass;
    if (kind === 'materials') {
      const materials = collectionIn<CourseLesson>(
        documentIn(teacherProfileRef(), instructor?.key),
        'course_materials',
      );
      return readChoice(this, instructor ? materials : null, (found) => orderByAsc(found, 'page_key'));
    }
    if (!instructor || !contentKey) return readChoice(this, null);
    const items = collectionIn<CourseLesson>(courseOf(this.selectedClass), kind);
    const ofChapter = chapter ? { ...items, where: [['groupKey', '==', chapter.key]] as const } : items;
    return readChoice(this, ofChapter, (found) => orderByAsc(found, 'order'));
  },

  /** Watches how many lessons are added from now on. */
  fetchSelectedLesson(this: LecturerStore) {
    return countAdded(this, 'Lesson');
  },

  fetchAssignedLesson(this: LecturerStore): Promise<void> {
    return pages.load(this);
  },

  async fetchMoreLesson(this: LecturerStore, done?: (lessons: readonly ClassMaterial[]) => void): Promise<void> {
    await pages.next(this);
    done?.(this.assignedLessons);
  },

  async fetchRefreshLesson(this: LecturerStore): Promise<void> {
    await Promise.all([pages.refresh(this), countAnew(this, 'Lesson')]);
  },

  fetchSelectedTopic(this: LecturerStore, material: ClassMaterial, navigation: Navigation) {
    selectTopic(this, material);
    navigation.navigate(opensAsBook(material) ? 'LECTURER_VIEW_LESSON_BOOK' : 'LECTURER_VIEW_LESSON');
  },
};
