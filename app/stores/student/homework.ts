import { isEquivalent } from '@/foundation/appHelpers';
import { storedText } from '@/foundation/html/storedText';
import { filled } from '@/foundation/commonUtils';
import { attachedFile, takenOut } from '@/foundation/outbox';
import type { Act, AttachedFile, ClassworkAssignment, Maybe, StudentClasswork, Submission } from '@/foundation/records';
import { classScheduleRef, classStudentsRef } from '@/foundation/refs/classRefs';
import { lastSegment } from '@/foundation/storedNames';
import { strings } from '@/foundation/translator';
import { cloud, CloudError, failedWith } from '@/platform/cloud';
import type { PickedFile } from '@/platform/pickers';
import type { Kind } from '../outbox/kind';
import { readFirst } from '../base/reads';
import { layText } from '../outbox/laying';
import { ownGroupRef } from './classwork';
import { copyOf } from './classworkExams';
import { copiesOf, submissionOf } from './submissions';

/** The changes to a submission. The new remark is the text of the act; without a text, the former one stays. */
interface Written {
  readonly work: ClassworkAssignment;
  /** Keys of the files to remove. */
  readonly removed: readonly string[];
  /** The remark that the school had before. */
  readonly shownNote: string;
  /** Earlier remarks from here that may have arrived although their answer was lost. */
  readonly triedNotes?: readonly string[];
}

export type WorkAct = Act<Written, PickedFile>;

/** The fields in which a new submission may differ from the stored one. */
const compared = [
  'key',
  'studentKey',
  'attachFile',
  'classKey',
  'note',
  'status',
  'point',
  'lessonType',
] as const satisfies readonly (keyof Submission)[];

/** The remark, with what the school does not have yet. If others of the group have changed it too, both stay. */
export function noteWith({ text, what, state }: WorkAct, stored: Maybe<string>): string {
  const known = storedText(stored);
  if (text === undefined) return known;
  const before = [what.shownNote, ...(what.triedNotes ?? [])];
  return layText(known, { now: text, before, hasArrived: state === 'sent' });
}

/** Whether the teacher has graded this student's copy of a group's work. */
async function isGraded(student: string, work: ClassworkAssignment): Promise<boolean> {
  try {
    return !!(await cloud.get(copyOf(student, work), 'server')).fields?.grade;
  } catch (error) {
    // The access rules hide a classmate's copy as soon as it has a grade.
    if (failedWith('denied', error)) return true;
    throw error;
  }
}

/** The student, and for group work all others of the group who are still in the class and have no grade yet. */
async function studentsOf({ uid, what: { work } }: WorkAct): Promise<readonly string[]> {
  const { classKey, termKey, isGroup } = work;
  if (!isGroup) return [uid];
  const ofClass = { account: { key: uid }, selectedClass: { key: classKey, term: { key: termKey } } };
  const [group, schedule] = await Promise.all([
    readFirst(ownGroupRef(ofClass)),
    cloud.get(classScheduleRef(termKey, classKey), 'server'),
  ]);
  const members = group?.fields.studentsRef?.flatMap((member) => member.student?.key ?? member.key ?? []) ?? [];
  // The group still names those who have left the class. The access rules would refuse the whole work for them.
  const inClass = schedule.fields?.enrollmentStudentKey ?? members;
  const others = [...new Set(members)].filter((member) => member !== uid && inClass.includes(member));
  const areGraded = await Promise.all(others.map((member) => isGraded(member, work)));
  return [uid, ...others.filter((_, place) => !areGraded[place])];
}

export function titleOf(work: ClassworkAssignment): string {
  const { title, name } = work.classworkData ?? work;
  return title || name || '';
}

/** The teacher has graded the work, so it can't be changed any more. */
class Graded extends CloudError {
  constructor() {
    super('denied');
  }
}

export const homework: Kind<Written, PickedFile, StudentClasswork> = {
  name: 'homework',
  isToldInPage: true,
  title: ({ what }) => titleOf(what.work),
  refusal: ({ what }, error) => [
    titleOf(what.work),
    strings(error instanceof Graded ? 'youCannotResubmitItBecause' : 'workNotSubmitted'),
  ],
  changes: ({ uid, what }) => copyOf(uid, what.work),
  async writes(act, _isFirst, copy) {
    if (copy?.grade) throw new Graded();
    const { uid, at, files, what } = act;
    const { work } = what;
    const removed = takenOut(act);
    const { classKey, termKey } = work;
    const [students, row] = await Promise.all([
      studentsOf(act),
      readFirst({ ...classStudentsRef(termKey, classKey), where: [['student.key', '==', uid]] }),
    ]);
    const stored: Partial<StudentClasswork> = copy ?? {};
    const there = filled(stored.attachFile);
    const isRemoved = ({ key }: AttachedFile) => removed.includes(key);
    const added = files
      .map((file) => ({ ...attachedFile(file), filename: lastSegment(file.storedAs) }))
      .filter((file) => !there.some(({ key }) => key === file.key));
    const attachFile = [...there.filter((file) => !isRemoved(file)), ...added];
    if (!attachFile.length) throw new CloudError('invalid');

    const note = act.text === undefined ? (stored.note ?? '') : noteWith(act, stored.note);
    const submission = submissionOf({ work, uid, at, files: attachFile, note });
    if (isEquivalent<Partial<Submission>>(submission, stored, compared)) return [];
    return copiesOf(submission, there.filter(isRemoved), work, students, row?.id);
  },
};
