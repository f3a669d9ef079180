import type { ClassworkAssignment } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { CLASSWORK_TYPE } from '@/foundation/tables/examTables';
import { cloud } from '@/platform/cloud';
import { fetchForExam } from '@/services/examFormulas';
import { begin, type Start } from '../answering/begin';
import { loading } from '../base/actions';
import { copyOf } from '../student/classworkExams';
import { startOf } from './copy';
import type { ExamStore } from './ExamStore';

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
      return begin(this.stores, studentKey, isDone, () => startOf(studentKey, work));
    });
  },
};
