import type { ActiveExam, Maybe, RunningWork, StudentProfile } from './records';
import { CLASSWORK_TYPE } from './tables/examTables';

export type Markers = Pick<StudentProfile, 'classwork' | 'schoolExam' | 'placementTest'>;

/**
 * The exam site removes the mark from a student who has finished. If it fails to, the mark is ignored after the end.
 */
const isOver = (exam: Maybe<ActiveExam>, now: Date) => !!exam?.endDateTime && exam.endDateTime <= now;

/** How long a student may work on it. Homework has no such limit. */
export const minutesOf = ({ type, duration }: RunningWork): Maybe<number> =>
  type?.key === CLASSWORK_TYPE.HOMEWORK.key ? null : duration;

/** The exam or homework that the student has started and not finished. */
export const runningExam = ({ schoolExam, classwork }: Markers, now: Date): ActiveExam | undefined =>
  [isOver(schoolExam, now) ? null : schoolExam, classwork].find((exam) => exam?.startDate) ?? undefined;

/**
 * The exam to open when a student signs in. This includes one whose time is over, since only the exam page can tell how
 * it ended.
 */
export const examToOpen = (markers: Markers, now: Date): ActiveExam | undefined =>
  runningExam(markers, now) ?? (markers.schoolExam?.startDate ? markers.schoolExam : undefined);

/** When the student has begun the latest exam or part of a placement test, as a number. */
export const latestStart = (markers: Maybe<Markers>): number =>
  Math.max(
    ...[markers?.classwork, markers?.schoolExam, markers?.placementTest].map((marker) =>
      Number(marker?.startDate ?? 0),
    ),
  );
