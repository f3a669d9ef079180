import type { AttendanceMovement, ClassSchedule, ClassSession, Maybe, StudentCheckIn } from '@/foundation/records';
import { classScheduleRef } from '@/foundation/refs/classRefs';
import { levelRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { readDocument, readList } from '../base/reads';

export interface AttendedClass {
  readonly schedule: ClassSchedule;
  readonly session?: Maybe<ClassSession>;
}

/** The class of a check-in. If the term no longer has it, the copy in the check-in counts. */
export async function readAttendedClass(
  studentKey: Maybe<string>,
  { key, termKey, scheduleKey, attendanceData }: StudentCheckIn,
): Promise<AttendedClass | null> {
  const ofTerm = scheduleKey && (await readDocument(classScheduleRef(termKey, scheduleKey)));
  if (ofTerm) return { schedule: ofTerm, session: attendanceData.session };
  const movements = collectionIn<AttendanceMovement>(
    documentIn(studentProfileRef(), studentKey),
    'student_attendance_movement',
  );
  const [movement] = await readList({ ...movements, where: [['timeAttendanceKey', '==', key]] });
  if (!movement?.scheduleKey) return null;
  const classes = collectionIn<ClassSchedule>(documentIn(levelRef(), movement.batchKey), 'schedules');
  const schedule = await readDocument(documentIn(classes, movement.scheduleKey));
  return schedule && { schedule, session: movement.session };
}
