import { orderByDesc, toDateKey, toMonthKey } from '@/foundation/commonUtils';
import type { AttendanceMovement, ClassSchedule, Keyed, Maybe, StudentCheckIn } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading } from '../base/actions';
import { checkedInDuring } from './checkInMonth';
import { readList, readLists } from '../base/reads';
import type { StudentStore } from '../student/StudentStore';

const ofStudent = <Stored>(key: Maybe<string>, ...path: string[]): Query<Stored> =>
  collectionIn(documentIn(studentProfileRef(), key), path.join('/'));

const movementsRef = (key: Maybe<string>): Query<AttendanceMovement> => ofStudent(key, 'student_attendance_movement');

export const attendanceReports = {
  /** The check-ins of one day in all classes. For a parent, `student` is the selected child. */
  fetchListAttendance(this: StudentStore, student: Maybe<Keyed>, date: Date) {
    return loading(this, 'loadingFetchListAttendances', async (isCurrent) => {
      this.listAttendances = [];
      const key = student?.key ?? this.account.key;
      const classes = await readList(ofStudent<Keyed>(key, 'schedules'));
      const day = ['attendanceData.date_key', '==', toDateKey(date)] as const;
      const checkIns = await readLists(
        classes.map(({ id }) => ({ ...ofStudent<StudentCheckIn>(key, 'schedules', id, 'attendance'), where: [day] })),
      );
      if (isCurrent()) this.listAttendances = orderByDesc(checkIns, 'checkInDate');
    });
  },

  clearListAttendance(this: StudentStore) {
    this.listAttendances = [];
  },

  fetchListAttendanceBySubject(this: StudentStore, studentKey: Maybe<string>, schedule?: Maybe<ClassSchedule>) {
    return loading(this, 'loadingFetchListAttendanceBySubject', async (isCurrent) => {
      this.listAttendancesBySubject = [];
      const subjectKey = (schedule ?? this.selectedClass).schedule_subject?.key ?? '';
      const found = await readList({
        ...movementsRef(studentKey ?? this.account.key),
        where: [['schedule_subjectKey', '==', subjectKey]],
        orderBy: [['create_date', 'desc']],
      });
      if (isCurrent()) this.listAttendancesBySubject = found;
    });
  },

  /** The absences of a month if `kind` is "absent", otherwise the late arrivals. */
  fetchListAttendacebyCurrentMonth(this: StudentStore, date: Date, kind: string, student?: Maybe<Keyed>) {
    return loading(this, 'loadingFetchAttendanceByMonth', async (isCurrent) => {
      this.listAttendanceByMonth = [];
      const month = toMonthKey(date);
      const found = await readList({
        ...movementsRef(student?.key ?? this.account.key),
        where: [
          ['remark.name', '==', kind === 'absent' ? 'A' : 'L'],
          ['create_date_month_key', '>=', month],
          ['create_date_month_key', '<=', month],
        ],
      });
      if (isCurrent()) this.listAttendanceByMonth = found;
    });
  },

  fetchAttendanceCount(this: StudentStore, month: string | number) {
    return loading(this, 'loadingAttendanceCount', async (isCurrent) => {
      this.totalAttendance = null;
      const found = await readList({
        ...ofStudent<StudentCheckIn>(this.account.key, 'academic_year', this.term?.key ?? '', 'attendance'),
        where: checkedInDuring(month),
      });
      if (isCurrent()) this.totalAttendance = found;
    });
  },
};
