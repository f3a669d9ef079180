import { orderByDesc, pushToArray, toDateKey, toMonthKey } from '@/foundation/commonUtils';
import { dayjs } from '@/foundation/dates';
import { logFailure } from '@/foundation/log';
import type { AttendanceMovement, ClassSchedule, Keyed, Maybe, StudentCheckIn } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { cloud, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading } from '../actions';
import type { StudentStore } from './StudentStore';

const ofStudent = <Stored>(key: Maybe<string>, ...path: string[]): Query<Stored> =>
  collectionIn(documentIn(studentProfileRef(), key), path.join('/'));

const movementsRef = (key: Maybe<string>): Query<AttendanceMovement> => ofStudent(key, 'student_attendance_movement');

export const attendanceReports = {
  /** The check-ins of one day in all classes. `student` is the child that a parent has selected. */
  fetchListAttendance(this: StudentStore, student: Maybe<Keyed>, date: Date) {
    return loading(this, 'loadingFetchListAttendances', async (isCurrent) => {
      this.listAttendances = [];
      const key = student?.key ?? this.account.key;
      const { documents } = await cloud.find(ofStudent(key, 'schedules'));
      const day = ['attendanceData.date_key', '==', toDateKey(date)] as const;
      const answers = await Promise.all(
        documents.map(({ id }) =>
          cloud.find({ ...ofStudent<StudentCheckIn>(key, 'schedules', id, 'attendance'), where: [day] }),
        ),
      );
      if (isCurrent()) this.listAttendances = orderByDesc(answers.flatMap(pushToArray), 'checkInDate');
    }).catch((error) => logFailure('attendance', error));
  },

  clearListAttendance(this: StudentStore) {
    this.listAttendances = [];
  },

  fetchListAttendanceBySubject(this: StudentStore, studentKey: Maybe<string>, schedule?: Maybe<ClassSchedule>) {
    return loading(this, 'loadingFetchListAttendanceBySubject', async (isCurrent) => {
      this.listAttendancesBySubject = [];
      const subjectKey = (schedule ?? this.selectedClass).schedule_subject?.key ?? '';
      const answer = await cloud.find({
        ...movementsRef(studentKey ?? this.account.key),
        where: [['schedule_subjectKey', '==', subjectKey]],
        orderBy: [['create_date', 'desc']],
      });
      if (isCurrent()) this.listAttendancesBySubject = pushToArray(answer);
    }).catch((error) => logFailure('attendance', error));
  },

  /** The absences of a month, or with any other kind than "absent" the late arrivals. */
  fetchListAttendacebyCurrentMonth(this: StudentStore, date: Date, kind: string, student?: Maybe<Keyed>) {
    return loading(this, 'loadingFetchAttendanceByMonth', async (isCurrent) => {
      this.listAttendanceByMonth = [];
      const month = toMonthKey(date);
      const answer = await cloud.find({
        ...movementsRef(student?.key ?? this.account.key),
        where: [
          ['remark.name', '==', kind === 'absent' ? 'A' : 'L'],
          ['create_date_month_key', '>=', month],
          ['create_date_month_key', '<=', month],
        ],
      });
      if (isCurrent()) this.listAttendanceByMonth = pushToArray(answer);
    }).catch((error) => logFailure('attendance', error));
  },

  /** A month of this year, as an English name in any case or as an index. */
  fetchAttendanceCount(this: StudentStore, month: string | number) {
    return loading(this, 'loadingAttendanceCount', async (isCurrent) => {
      this.totalAttendance = null;
      const index = typeof month === 'number' ? month : monthIndex(month);
      const first = dayjs().startOf('year').month(index);
      const answer = await cloud.find({
        ...ofStudent<StudentCheckIn>(this.account.key, 'academic_year', this.term?.key ?? '', 'attendance'),
        where: [
          ['checkInDateKey', '>=', toDateKey(first.toDate())],
          ['checkInDateKey', '<=', toDateKey(first.endOf('month').toDate())],
        ],
      });
      if (isCurrent()) this.totalAttendance = pushToArray(answer);
    }).catch((error) => logFailure('attendance', error));
  },
};

const monthIndex = (name: string): number =>
  Array.from({ length: 12 }, (_, index) => dayjs(new Date(2000, index)).format('MMMM').toLowerCase()).indexOf(
    name.toLowerCase(),
  );
