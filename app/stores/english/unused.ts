// No page uses this.
import { sum } from '@/foundation/commonUtils';
import type { EnglishLesson, EnglishLevel, Maybe } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { loading } from '../base/actions';
import { readDocument } from '../base/reads';
import { known, none, progressRef } from './englishCourse';
import type { StudentStore } from '../student/StudentStore';

/**
 * Fills the store with the level and its lessons, all at zero progress, and returns the lessons
 * for `fetchLevelGrading`. A level without a record gives an empty list, and so does a call that
 * was overtaken, which leaves the store as it was.
 */
export function fetchLevel(student: StudentStore): Promise<readonly EnglishLesson[]> {
  return loading(student, 'loadingLevel', async (isCurrent) => {
    const level = await readDocument(known<EnglishLevel>(student.account.currentLevelRef));
    if (!isCurrent()) return [];
    student.level = { ...level, ...none };
    student.lessons = (level?.lessonRef ?? []).map((lesson) => ({ ...lesson, ...none }));
    return student.lessons;
  });
}

/**
 * Watches the student's progress and rebuilds the level and its lessons from `lessons` on each
 * report, so a lesson whose record disappears falls back to zero.
 */
export function fetchLevelGrading(
  student: StudentStore,
  lessons: readonly EnglishLesson[],
  admissionKey: Maybe<string>,
  levelKey: Maybe<string>,
) {
  student.unSubscribeStudentLevel = student.watchers.hold('level', () =>
    cloud.watch(progressRef(student.account.key, admissionKey, levelKey), ({ fields }) => {
      const done = fields?.lessonDetailRef ?? [];
      // Divides by the number of lessons in the level, not of records, so a lesson that was never
      // started lowers the average.
      const average = (field: keyof typeof none) => (lessons.length ? sum(done, field) / lessons.length : 0);
      student.level = {
        ...student.level,
        totalCompleted: average('totalCompleted'),
        totalCorrect: average('totalCorrect'),
      };
      student.lessons = lessons.map((lesson) => {
        const { skills = [], totalCompleted, totalCorrect } = done.find(({ key }) => key === lesson.key) ?? none;
        return { ...lesson, skills, totalCompleted, totalCorrect };
      });
    }),
  );
}

/** Reads what the student did last, and the progress in the level. */
export function fetchRecent(student: StudentStore) {
  return loading(student, 'loading', async (isCurrent) => {
    const profile = await readDocument(documentIn(studentProfileRef(), student.uid));
    if (!profile || !isCurrent()) return;
    student.selectedActivityKey = profile.currentActivityKey ?? null;
    student.selectedActivityTypeKey = profile.currentModuleKey ?? null;
    student.selectedSkillKey = profile.currentSkillKey ?? null;
    // Has to be set before the next two reads, which take the level and the lesson from `account`.
    student.account = profile;
    const lessons = await fetchLevel(student);
    await student.fetchLesson();
    // Comes last, because `fetchLevel` resets the totals to zero and would wipe out progress that
    // was reported earlier.
    if (isCurrent()) fetchLevelGrading(student, lessons, profile.currentAdmissionKey, profile.currentLevelKey);
  });
}
