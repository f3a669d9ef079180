import { makeAutoObservable } from 'mobx';
import type { ActiveExam } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import type { Stores } from './registry';

/** Timed exams and homework. */
export class ExamStore {
  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false }, { autoBind: true, deep: false });
  }

  /** Goes back into the exam that is running. */
  fetchDataExamType(_studentKey: string, exam: ActiveExam, navigation: Navigation) {
    if (exam.examKey) navigation.navigate('EXAM_SCHOOL');
    else if (exam.urlExam) navigation.navigate('EXAM_HOMEWORK');
  }
}
