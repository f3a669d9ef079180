import { orderByAsc, pushToArray } from '@/foundation/commonUtils';
import { fromDateToDateCustomHours } from '@/foundation/formatUtils';
import { logFailure, quietly } from '@/foundation/log';
import type {
  ActiveExam,
  Admission,
  Maybe,
  SubjectExamSchedule,
  SubjectExamWindow,
  SubjectScore,
} from '@/foundation/records';
import {
  examCategoriesRef,
  examSubjectScoreByStudentRef,
  studentProfileRef,
  subjectExamScheduleRef,
} from '@/foundation/refs/cloudRefs';
import { finishedSubjectRef } from '@/foundation/refs/examRefs';
import type { Navigation } from '@/foundation/routes';
import { cloud, type Release } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { latest, loading } from '../base/actions';
import { type Watched, watchList } from '../base/reads';
import type { ExamStore } from './ExamStore';
import { begin, type Start } from '../answering/begin';

const OFFERED = 2;

export function withWindow(schedule: SubjectExamSchedule): SubjectExamWindow {
  const { exam_date, fromHours, toHours } = schedule;
  const { formDate, toDate } = fromDateToDateCustomHours(exam_date, fromHours, toHours);
  return { ...schedule, startDateTime: formDate, endDateTime: toDate };
}

/** The marker of a running school exam on the student's profile. The exam site removes it at the end. */
const markerOf = (
  admission: Maybe<Admission>,
  score: SubjectScore,
  schedule: SubjectExamWindow,
  startDate: Date,
): ActiveExam => ({
  examKey: schedule.examCategoryKey,
  duration: 60 * (score.duration ?? 0),
  endDateTime: schedule.endDateTime,
  scheduleKey: schedule.subjectKey,
  classworkKey: schedule.key,
  startDate,
  termKey: admission?.academicYear?.key,
  urlExam: `/school-exam/${schedule.examCategoryKey}/${schedule.key}/`,
  exam_date: schedule.exam_date,
  fromHours: schedule.fromHours,
  toHours: schedule.toHours,
});

/** Exams that the school holds for whole campuses. Students take them on the exam site. */
export const schoolExams = {
  fetchSchoolExamInfo(this: ExamStore, campusKey: Maybe<string>, gradeKey: Maybe<string>): Watched {
    const offered = {
      ...examCategoriesRef(),
      where: [
        ['exam_status.key', '==', OFFERED],
        ['campusDataKey', 'array-contains', campusKey ?? ''],
      ],
      limit: 1,
    } as const;
    return watchList(this.watchers, 'exam', offered, ([exam]) => {
      if (!exam) return;
      this.SchoolExamInfo = exam;
      quietly('school exam', this.fetchSchoolExamSchedule(exam.key, gradeKey));
    });
  },

  fetchSchoolExamSchedule(this: ExamStore, examKey: string, gradeKey: Maybe<string>): Watched {
    const show = async (schedules: readonly SubjectExamSchedule[]) => {
      const isLatest = latest(this, 'exam schedule');
      // What the device knows comes first, since the classes are below it.
      for (const source of ['cache', 'any'] as const) {
        const scores = schedules.map(({ subjectKey }) =>
          cloud.find(examSubjectScoreByStudentRef(subjectKey, gradeKey ?? ''), source),
        );
        const sat = (await Promise.all(scores)).map(({ documents }) => documents.length > 0);
        if (!isLatest()) return;
        const own = schedules.filter((_schedule, index) => sat[index]).map(withWindow);
        if (own.length || source === 'any') this.SchoolExamScheduleList = orderByAsc(own, 'startDateTime');
      }
    };
    return watchList(this.watchers, 'exam schedule', subjectExamScheduleRef(examKey), (schedules) => {
      quietly('school exam', show(schedules));
    });
  },

  /** `done` is told whether the grade is examined in this subject, now and at each change. */
  fetchSchoolExamSubjectScore(
    this: ExamStore,
    schedule: SubjectExamWindow,
    gradeKey: Maybe<string>,
    done: (isThere: boolean) => void,
  ) {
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
  },

  startSchoolExam(
    this: ExamStore,
    studentKey: string,
    admission: Maybe<Admission>,
    score: SubjectScore,
    schedule: SubjectExamWindow,
  ): Promise<Start> {
    const finished = finishedSubjectRef(studentKey, schedule.examCategoryKey, schedule.key);
    const isDone = async () => !!(await cloud.get(finished, 'server')).fields;
    return loading(this, 'process', () =>
      begin(this.stores, studentKey, isDone, (now) => [
        {
          update: documentIn(studentProfileRef(), studentKey),
          fields: { schoolExam: markerOf(admission, score, schedule, now) },
        },
      ]),
    );
  },

  /** Watches the marker of the running school exam, and opens the result when it is gone. */
  fetchStudentExamSubmittedSnapshot(
    this: ExamStore,
    studentKey: string,
    navigation: Navigation,
    onMarker?: (exam: Maybe<ActiveExam>) => void,
  ): Release {
    return this.watchers.hold('running school exam', () =>
      cloud.watch(documentIn(studentProfileRef(), studentKey), ({ fields, fromCache }) => {
        const exam = fields?.schoolExam;
        // The device's copy may be from before the start.
        if (!exam && fromCache) return;
        onMarker?.(exam);
        if (!exam) navigation.replaceFrom(['EXAM_SCHOOL'], 'EXAM_SCHOOL_RESULT');
      }),
    );
  },
};
