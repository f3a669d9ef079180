import { pageKey } from '@/foundation/commonUtils';
import type { AttachedFile, ClassworkAssignment, Submission } from '@/foundation/records';
import {
  classScheduleRef,
  classStudentsRef,
  classworkRef,
  studentClassworkRef,
  studentWorkRef,
} from '@/foundation/refs/classRefs';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Query, Write } from '@/platform/cloud';
import { arrayRemove, arrayUnion, collectionIn, documentIn } from '@/platform/cloud/values';

interface HandedIn {
  readonly work: ClassworkAssignment;
  readonly uid: string;
  readonly at: Date;
  readonly files: readonly AttachedFile[];
  readonly note: string;
}

export function submissionOf({ work, uid, at, files, note }: HandedIn): Submission {
  const { classKey, termKey } = work;
  return {
    key: work.key,
    classMaterialRef: documentIn(classworkRef(termKey, classKey), work.key),
    studentKey: uid,
    attachFile: files,
    classKey,
    scheduleKey: classKey,
    termKey,
    note,
    status: { key: 1, text: 'Submitted' },
    create_date: at,
    page_key: pageKey(at),
    point: work.point,
    created_byRef: documentIn(studentProfileRef(), uid),
    classworkKey: work.assignmentKey,
    assignmentKey: work.key,
    lessonType: work.isGroup ? work.type : work.classworkData?.lessonType,
  };
}

/** `id` was added by the list, and only the teacher may write the others on a copy. */
const notCopied = ['id', 'grade', 'gradeDate', 'remark'];

/** The fields of a work that go into a student's copy. */
export const assignmentOf = (work: ClassworkAssignment) =>
  Object.fromEntries(Object.entries(work).filter(([name]) => !notCopied.includes(name)));

/**
 * Writes all copies of a submission: three for each student that it counts for, and one in the class, below the row of
 * the student who hands it in. They are merged, since the teacher may have graded a copy by now. The server changes the
 * lists of files, since others of the group may hand in something at the same moment.
 */
export function copiesOf(
  submission: Submission,
  removed: readonly AttachedFile[],
  work: ClassworkAssignment,
  students: Iterable<string>,
  rowKey: string | undefined,
): readonly Write[] {
  const { key, classKey, termKey } = submission;
  const assignment = assignmentOf(work);
  const copyIn = (collection: Query<unknown>, fields: object): readonly Write[] => {
    const set = documentIn(collection, key);
    const copy = { set, fields: { ...fields, attachFile: arrayUnion(...submission.attachFile) }, merge: true };
    const leftOut = { set, fields: { attachFile: arrayRemove(...removed) }, merge: true };
    return removed.length ? [leftOut, copy] : [copy];
  };
  const copies = [...students].flatMap((studentKey) => {
    const own = { ...submission, studentKey };
    const index = { key: classKey, ref: classScheduleRef(termKey, classKey) };
    return [
      ...copyIn(studentClassworkRef(studentKey, classKey), { ...assignment, ...own }),
      ...copyIn(collectionIn(documentIn(studentProfileRef(), studentKey), 'files'), own),
      { set: studentWorkRef(studentKey, classKey), fields: index, merge: true },
    ];
  });
  if (!rowKey) return copies;
  const classCopies = collectionIn(documentIn(classStudentsRef(termKey, classKey), rowKey), 'student_work');
  return [...copies, ...copyIn(classCopies, { ...assignment, ...submission })];
}
