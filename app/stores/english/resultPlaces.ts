import { orderByAsc } from '@/foundation/commonUtils';
import type { ActivityResult, EnglishLesson, EnglishLevel, ResourceActivity } from '@/foundation/records';
import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';
import { readDocument, readList } from '../base/reads';
import type { StudentStore } from '../student/StudentStore';
import { known, progressRef } from './englishCourse';

const levelOf = ({ account }: StudentStore) => known<EnglishLevel>(account.currentLevelRef);
const lessonsOf = (student: StudentStore) => collectionIn<EnglishLesson>(levelOf(student), 'lessons');

/** A lesson of the student's level. */
export const lessonRef = (student: StudentStore, lessonKey: string) => documentIn(lessonsOf(student), lessonKey);

/** Where the answers to an activity are stored: below a lesson of the student. */
export function resultRef(
  { uid, account, selectedLesson }: StudentStore,
  typeKey: string,
  activityKey: string,
  lessonKey = selectedLesson?.key,
) {
  const level = progressRef(uid, account.currentAdmissionKey, account.currentLevelKey).$ref;
  const path = [level, 'lessons', lessonKey, 'activity_types', typeKey, 'activities', activityKey];
  return documentRef<ActivityResult>(...path);
}

/** The lessons of the level that have this activity, in the order of the level. */
export async function lessonsWith(student: StudentStore, activityKey: string): Promise<readonly EnglishLesson[]> {
  const lessons = await readList({
    ...lessonsOf(student),
    where: [['activityKey', 'array-contains', activityKey]],
  });
  if (lessons.length < 2) return lessons;
  const order = (await readDocument(levelOf(student)))?.lessonRef ?? [];
  return order.flatMap(({ key }) => lessons.find((lesson) => lesson.key === key) ?? []);
}

/**
 * The latest result of an activity that lies below a lesson without it. Answers to activities that were opened from a
 * skill were once stored below whatever lesson the student was in.
 */
export async function strayResult(student: StudentStore, { key, activityTypeKey }: ResourceActivity) {
  const module = student.skillModules.find(({ defaultActivityKey }) => defaultActivityKey === key);
  if (module && module.totalCompleted === null) return null;
  const level = await readDocument(levelOf(student));
  const right = (await lessonsWith(student, key)).map((lesson) => lesson.key);
  const others = level?.lessonRef?.filter((lesson) => !right.includes(lesson.key)) ?? [];
  const results = await Promise.all(
    others.map((lesson) => readDocument(resultRef(student, activityTypeKey, key, lesson.key))),
  );
  const found = results.flatMap((result) => result ?? []);
  return orderByAsc(found, 'endDate').at(-1) ?? null;
}
