import { makeAutoObservable } from 'mobx';
import { orderByAsc, pushToArray } from '@/foundation/commonUtils';
import { fromDateToDateCustomHours } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';
import type {
  ActiveExam,
  ClassworkAssignment,
  ExamCategory,
  Maybe,
  SubjectExamSchedule,
  SubjectExamWindow,
  SubjectScore,
} from '@/foundation/records';
import { examCategoriesRef, examSubjectScoreByStudentRef, subjectExamScheduleRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { cloud } from '@/platform/cloud';
import { Watchers } from './actions';
import { watchList } from './reads';

const OFFERED = 2;

function withWindow(schedule: SubjectExamSchedule): SubjectExamWindow {
  const { exam_date, fromHours, toHours } = schedule;
  const { formDate, toDate } = fromDateToDateCustomHours(exam_date, fromHours, toHours);
  return { ...schedule, startDateTime: formDate, endDateTime: toDate };
}

/** Timed exams and homework. */
export class ExamStore {
  /** The exam that the school holds for the student's campus now. */
  SchoolExamInfo: ExamCategory | null = null;
  /** Its subjects that the student's grade sits, the next one first. */
  SchoolExamScheduleList: readonly SubjectExamWindow[] = [];

  /** The subject that the student opened, and what their grade can reach in it. */
  subjectSchedule: SubjectExamWindow | null = null;
  examSubjectScore: SubjectScore | null = null;

  readonly watchers = new Watchers();

  constructor() {
    makeAutoObservable(this, { watchers: false }, { autoBind: true, deep: false });
  }

  fetchSchoolExamInfo(campusKey: Maybe<string>, gradeKey: Maybe<string>) {
    const offered = {
      ...examCategoriesRef(),
      where: [
        ['exam_status.key', '==', OFFERED],
        ['campusDataKey', 'array-contains', campusKey ?? ''],
      ],
      limit: 1,
    } as const;
    this.watchers.hold('exam', () =>
      watchList('school exam', offered, ([exam]) => {
        if (!exam) return;
        this.SchoolExamInfo = exam;
        this.fetchSchoolExamSchedule(exam.key, gradeKey);
      }),
    );
  }

  fetchSchoolExamSchedule(examKey: string, gradeKey: Maybe<string>) {
    let latest = 0;
    const sits = async ({ subjectKey }: SubjectExamSchedule) =>
      (await cloud.find(examSubjectScoreByStudentRef(subjectKey, gradeKey ?? ''))).documents.length > 0;

    this.watchers.hold('exam schedule', () => {
      const release = watchList('exam schedule', subjectExamScheduleRef(examKey), (schedules) => {
        const turn = ++latest;
        Promise.all(schedules.map(sits)).then(
          (sat) => {
            if (turn !== latest) return;
            const own = schedules.filter((_schedule, index) => sat[index]).map(withWindow);
            this.SchoolExamScheduleList = orderByAsc(own, 'startDateTime');
          },
          (error) => logFailure('school exam', error),
        );
      });
      return () => {
        latest++;
        release();
      };
    });
  }

  /** `done` hears of each change whether the grade sits the subject. */
  fetchSchoolExamSubjectScore(schedule: SubjectExamWindow, gradeKey: Maybe<string>, done: (isThere: boolean) => void) {
    this.subjectSchedule = schedule;
    this.watchers.hold('subject score', () =>
      cloud.watchQuery(
        examSubjectScoreByStudentRef(schedule.subjectKey, gradeKey ?? ''),
        (answer) => {
          const [score] = pushToArray(answer);
          if (score) this.examSubjectScore = score;
          done(!!score);
        },
        (error) => {
          logFailure('subject score', error);
          done(false);
        },
      ),
    );
  }

  resetSchoolExam() {
    this.watchers.releaseAll();
    this.subjectSchedule = null;
    this.examSubjectScore = null;
    this.SchoolExamInfo = null;
    this.SchoolExamScheduleList = [];
  }

  /** Shows a work that a student does alone, from where they start it. */
  fetchSelectExamStart(work: ClassworkAssignment, navigation: Navigation) {
    navigation.push('EXAM_HOMEWORK_DETAIL', { data: work, type: 'CLASSWORK' });
  }

  /** Goes back into the exam that is running. */
  fetchDataExamType(_studentKey: string, exam: ActiveExam, navigation: Navigation) {
    if (exam.examKey) navigation.navigate('EXAM_SCHOOL');
    else if (exam.urlExam) navigation.navigate('EXAM_HOMEWORK');
  }
}
