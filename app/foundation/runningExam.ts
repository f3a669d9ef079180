import type { ActiveExam, Maybe, StudentProfile } from './records';

type Markers = Pick<StudentProfile, 'classwork' | 'schoolExam'>;

/** The exam site takes the mark off a student who has finished. Should it forget that, the mark means nothing later. */
const isOver = (exam: Maybe<ActiveExam>, now: Date) => !!exam?.endDateTime && exam.endDateTime <= now;

/** The exam or homework that a student is in the middle of. */
export const runningExam = ({ schoolExam, classwork }: Markers, now: Date): ActiveExam | undefined =>
  [isOver(schoolExam, now) ? null : schoolExam, classwork].find((exam) => exam?.startDate) ?? undefined;

/** What opens when a student comes in: also a mark that means nothing any more, since only its page can say so. */
export const examToOpen = (markers: Markers, now: Date): ActiveExam | undefined =>
  runningExam(markers, now) ?? (markers.schoolExam?.startDate ? markers.schoolExam : undefined);
