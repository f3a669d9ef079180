// No page uses this.
import { logFailure } from '@/foundation/log';
import type { ClassMaterial, CourseLesson } from '@/foundation/records';
import { scheduleRef, termRef } from '@/foundation/refs/cloudRefs';
import { cloud } from '@/platform/cloud';
import { collectionIn, documentIn, increment } from '@/platform/cloud/values';
import { once, same } from '../base/actions';
import { readList } from '../base/reads';
import type { LecturerStore } from './LecturerStore';
import { courseOf } from './lessons';
import { toggleLike } from '../openClass/unused';

/**
 * Deletes a lesson for a lecturer and reads the sections of the open one, while a like is handed
 * on to `toggleLike` of the open class. The two longer functions put their result into the given
 * `LecturerStore` after the cloud has answered. A failed deletion is logged and becomes false
 * instead of being thrown, so `done` is where the caller learns of it.
 */
export function likeTopic(lecturer: LecturerStore, materialKey?: string): Promise<void> {
  return toggleLike(lecturer, materialKey);
}

/** The sections of the open lesson, from the lecturer's own course. */
export async function fetchLessonSections(lecturer: LecturerStore) {
  // Taken before the read, so that sections which arrive after another topic was opened don't
  // replace those of the new one.
  const isSame = same(() => lecturer.selectedTopic?.key);
  const course = courseOf({ ...lecturer.selectedClass, instructor: { key: lecturer.uid ?? '' } });
  const lesson = documentIn(collectionIn(course, 'lessons'), lecturer.selectedTopic?.lesson?.key);
  const sections = await readList(collectionIn<CourseLesson>(lesson, 'sections'));
  if (isSame()) lecturer.sectionLesson = sections;
}

export async function removeLesson(
  lecturer: LecturerStore,
  { key, termKey, classKey }: ClassMaterial,
  done?: (isRemoved: boolean) => void,
): Promise<void> {
  const schedule = scheduleRef(termKey, classKey);
  const isRemoved = await once(lecturer, 'lessonDeleteProgress', () =>
    cloud
      .send(
        { delete: documentIn(collectionIn(schedule, 'materials'), key) },
        { delete: documentIn(collectionIn(documentIn(termRef(), termKey), 'lessons'), key) },
        { update: schedule, fields: { totalLesson: increment(-1) } },
      )
      .then(
        () => true,
        (error) => {
          logFailure('error delete lesson', error);
          return false;
        },
      ),
  );
  if (isRemoved) lecturer.assignedLessons = lecturer.assignedLessons.filter((lesson) => lesson.key !== key);
  // The send ends in true or false, so undefined can come just from `once` itself, and then `done`
  // is not called.
  if (isRemoved !== undefined) done?.(isRemoved);
}
