import type { LessonChapter, LessonComment, Maybe, SendResult } from '@/foundation/records';
import { classMaterialCommentRef } from '@/foundation/refs/classRefs';
import { teacherProfileRef } from '@/foundation/refs/cloudRefs';
import { tellEnd } from '@/foundation/outbox';
import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';
import type { ClassStore } from './classStore';
import { inTime } from './inTime';
import { busyUntilKnown, type Watched, watchList } from '../base/reads';
import type { StudentStore } from '../student/StudentStore';

const commentsOf = ({ selectedClass, selectedTopic }: ClassStore) =>
  classMaterialCommentRef(selectedClass.term?.key, selectedClass.key, selectedTopic?.key);

/** A course of the lecturer of the open class. */
export const courseRef = ({ selectedClass }: StudentStore, courseKey: Maybe<string>) =>
  documentRef(teacherProfileRef().collection, selectedClass.instructor?.key, 'courses', courseKey);

/** The comments of a lesson, and the course that it belongs to. */
export const lessonDetails = {
  fetchSelectedTopicComments(this: ClassStore): Watched {
    const comments = watchList(this.ofClass, 'lesson comments', commentsOf(this), (found) => {
      this.topicComments = inTime(found, ({ created_at }) => created_at);
    });
    return busyUntilKnown(this, 'loadingComment', comments);
  },

  async postTopicComment(
    this: ClassStore,
    comment: LessonComment,
    done?: (isPosted: boolean) => void,
  ): Promise<SendResult> {
    const ref = documentIn(commentsOf(this), comment.key);
    const written = { text: comment.comment, what: { comment, ref } };
    const result = await this.stores.outbox.send('lessonComment', this.selectedTopic?.key ?? '', written);
    tellEnd(result, done);
    return result;
  },

  fetchLessonChapter(this: StudentStore): Watched {
    const chapters = collectionIn<LessonChapter>(courseRef(this, this.selectedClass.contentKey), 'group_lessons');
    const newest = { ...chapters, orderBy: [['created_at', 'desc']] } as const;
    return watchList(this.ofClass, 'lesson chapters', newest, (found) => {
      this.lessonChapter = found;
    });
  },
};
