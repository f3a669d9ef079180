import { orderByAsc, pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { CourseLesson, LessonChapter, LessonComment, Maybe, SendResult } from '@/foundation/records';
import { classMaterialCommentRef } from '@/foundation/refs/classRefs';
import { teacherProfileRef } from '@/foundation/refs/cloudRefs';
import { tellEnd } from '@/foundation/outbox';
import { cloud } from '@/platform/cloud';
import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';
import { same } from '../actions';
import { watchList } from '../reads';
import type { StudentStore } from './StudentStore';

const commentsOf = ({ selectedClass, selectedTopic }: StudentStore) =>
  classMaterialCommentRef(selectedClass.term?.key, selectedClass.key, selectedTopic?.key);

/** A course of the class's teacher. */
const courseRef = ({ selectedClass }: StudentStore, courseKey: Maybe<string>) =>
  documentRef(teacherProfileRef().collection, selectedClass.instructor?.key, 'courses', courseKey);

/** What stands around a lesson: its comments, and the course that it was taken from. */
export const lessonDetails = {
  fetchSelectedTopicComments(this: StudentStore) {
    this.loadingComment = true;
    this.ofClass.hold('lesson comments', () =>
      cloud.watchQuery(
        commentsOf(this),
        (answer) => {
          this.topicComments = orderByAsc(pushToArray(answer), 'page_key');
          this.loadingComment = false;
        },
        (error) => {
          logFailure('comments', error);
          this.loadingComment = false;
        },
      ),
    );
  },

  async postTopicComment(
    this: StudentStore,
    comment: LessonComment,
    done?: (isPosted: boolean) => void,
  ): Promise<SendResult> {
    const ref = documentIn(commentsOf(this), comment.key);
    const written = { text: comment.comment, what: { comment, ref } };
    const result = await this.stores.outbox.send('lessonComment', this.selectedTopic?.key ?? '', written);
    tellEnd(result, done);
    return result;
  },

  async fetchLessonSections(this: StudentStore) {
    const lesson = this.selectedTopic?.lesson;
    const isSame = same(() => this.selectedTopic?.key);
    const lessonRef = documentIn(collectionIn(courseRef(this, lesson?.classKey), 'lessons'), lesson?.key);
    const answer = await cloud
      .find(collectionIn<CourseLesson>(lessonRef, 'sections'))
      .catch((error) => logFailure('sections', error));
    if (answer && isSame()) this.sectionLesson = orderByAsc(pushToArray(answer), 'page_key');
  },

  fetchLessonChapter(this: StudentStore) {
    const chapters = collectionIn<LessonChapter>(courseRef(this, this.selectedClass.contentKey), 'group_lessons');
    this.ofClass.hold('lesson chapters', () =>
      watchList('chapters', { ...chapters, orderBy: [['created_at', 'desc']] }, (found) => {
        this.lessonChapter = found;
      }),
    );
  },
};
