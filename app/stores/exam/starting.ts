import { pushToObject } from '@/foundation/commonUtils';
import { logFailure, quietly } from '@/foundation/log';
import type { ActiveExam, ClassworkAssignment } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { CLASSWORK_TYPE } from '@/foundation/tables/examTables';
import { examToOpen, runningExam } from '@/foundation/runningExam';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, failedWith, type Write } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { fetchForExam } from '@/services/examFormulas';
import { getServerTime } from '@/services/presence';
import { loading } from '../base/actions';
import type { Stores } from '../registry';
import { copyOf } from '../student/classworkExams';
import { startOf } from './copy';
import type { ExamStore } from './ExamStore';

/**
 * The result of a start:
 * - `started`
 * - `running`: another exam is running and has to be finished first. It is part of the result.
 * - `done`: this exam was started before, perhaps on another device
 * - `offline`: nothing was written, and nothing will be
 * - `unclear`: the connection broke before the school's answer, so it may have started: see `openIfBegun`
 * - `refused`
 */
export type Start =
  | { readonly state: 'started' | 'done' | 'offline' | 'unclear' | 'refused' }
  | { readonly state: 'running'; readonly exam: ActiveExam };

/**
 * Starts an exam at the school, or not at all: a start that waits on the device would happen hours later, without the
 * student.
 */
export async function begin(
  studentKey: string,
  isDone: () => Promise<boolean>,
  writes: (now: Date) => readonly Write[],
): Promise<Start> {
  let start: Start = { state: 'offline' };
  try {
    const { status } = await getServerTime(studentKey);
    if (status === 'offline') return start;
    // If this stalls on its way, the student may start on another device. Then it must not begin again.
    await cloud.change(documentIn(studentProfileRef(), studentKey), async (student) => {
      const exam = runningExam(student ?? {}, schoolTime());
      start = exam ? { state: 'running', exam } : { state: (await isDone()) ? 'done' : 'started' };
      return start.state === 'started' ? writes(schoolTime()) : [];
    });
    return start;
  } catch (error) {
    logFailure('start of an exam', error);
    if (!failedWith('offline', error)) return { state: 'refused' };
    return { state: start.state === 'started' ? 'unclear' : 'offline' };
  }
}

/**
 * Tells a student that an exam may have begun, and opens it as soon as the school says that it has. After a line that
 * stalled, the start may arrive only now.
 */
export function openIfBegun({ exam, student }: Stores, navigation: Navigation) {
  alert(strings('noConnection'), strings('examMayHaveBegun'));
  exam.watchers.hold('start', () =>
    cloud.watch(documentIn(studentProfileRef(), student.uid), (found) => {
      const profile = pushToObject(found);
      if (!profile?.placementTest?.startDate && !examToOpen(profile ?? {}, schoolTime())) return;
      exam.watchers.release('start');
      if (profile) quietly('start of an exam', student.resumeTest(profile, navigation));
    }),
  );
}

export const starting = {
  /** Opens the page on which a student starts this work. */
  fetchSelectExamStart(work: ClassworkAssignment, navigation: Navigation) {
    navigation.push('EXAM_HOMEWORK_DETAIL', { data: work, type: 'CLASSWORK' });
  },

  startExam(this: ExamStore, studentKey: string, work: ClassworkAssignment): Promise<Start> {
    const isDone = async () => !!(await cloud.get(copyOf(studentKey, work), 'server')).fields;
    const { exams, examType, duration } = work.classworkData ?? {};
    const hasClock = !!duration && examType?.key !== CLASSWORK_TYPE.HOMEWORK.key;
    return loading(this, 'process', async () => {
      if (hasClock) await fetchForExam(exams);
      return begin(studentKey, isDone, () => startOf(studentKey, work));
    });
  },
};
