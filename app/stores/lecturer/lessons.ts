import { orderByAsc, pushStringArray, removeStingArray } from '@/foundation/commonUtils';
import type { ClassMaterial, CourseItem, CourseLesson, LessonChapter, Maybe } from '@/foundation/records';
import { classMaterialRef } from '@/foundation/refs/classRefs';
import { teacherProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import type { Query } from '@/platform/cloud';
import { arrayRemove, arrayUnion, collectionIn, documentIn } from '@/platform/cloud/values';
import { loading, same } from '../actions';
import { pagesIn } from '../paging';
import { readList } from '../reads';
import { countAdded, countAnew } from '../student/classSelection';
import { opensAsBook } from '../student/lessons';
import { tryToWrite } from '../tryToWrite';
import type { LecturerStore } from './LecturerStore';

export const materialsOf = ({ selectedClass }: LecturerStore) =>
  classMaterialRef(selectedClass.term?.key, selectedClass.key);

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
    const chapters = collectionIn<CourseItem>(courseOf(selectedClass), 'group_lessons');
    return readChoice(this, { ...chapters, orderBy: [['page_key']] });
  },

  /**
   * Reads the lecturer's materials, or the "lessons" or "group_classwork" of the class's course. With `chapter`, only
   * those of the chapter.
   */
  fetchLessons(this: LecturerStore, kind: string, chapter?: Maybe<LessonChapter>): Promise<void> {
    const { instructor, contentKey } = this.selectedClass;
    if (kind === 'materials') {
      const materials = collectionIn<CourseItem>(documentIn(teacherProfileRef(), instructor?.key), 'course_materials');
      return readChoice(this, instructor ? { ...materials, orderBy: [['page_key']] } : null);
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
    this.loading = true;
    this.ofClass.release('lesson comments');
    this.selectedTopic = material;
    this.likeTopicData = material.likeData ?? [];
    this.topicComments = [];
    this.sectionLesson = [];
    navigation.navigate(opensAsBook(material) ? 'LECTURER_VIEW_LESSON_BOOK' : 'LECTURER_VIEW_LESSON');
  },

  /**
   * Likes the open lesson, or takes the like back. The server changes the list, since others may do so at the same
   * moment.
   */
  async likeTopic(this: LecturerStore, materialKey?: string) {
    const { uid, likeTopicData } = this;
    const key = materialKey ?? this.selectedTopic?.key;
    if (!uid || !key) return;
    const isLiked = likeTopicData.includes(uid);
    this.likeTopicData = (isLiked ? removeStingArray : pushStringArray)(likeTopicData, uid);
    await tryToWrite('like', {
      update: documentIn(materialsOf(this), key),
      fields: { likeData: isLiked ? arrayRemove(uid) : arrayUnion(uid) },
    });
  },

  /** The sections of the open lesson, from the lecturer's own course. */
  async fetchLessonSections(this: LecturerStore) {
    const isSame = same(() => this.selectedTopic?.key);
    const course = courseOf({ ...this.selectedClass, instructor: { key: this.uid ?? '' } });
    const lesson = documentIn(collectionIn(course, 'lessons'), this.selectedTopic?.lesson?.key);
    const sections = await readList(collectionIn<CourseLesson>(lesson, 'sections'));
    if (isSame()) this.sectionLesson = sections;
  },
};
