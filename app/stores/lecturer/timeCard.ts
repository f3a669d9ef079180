import {
  attendancePolicyObj,
  filled,
  getTimePolicy,
  orderByDesc,
  pushToArray,
  remakeObj,
  sessionObj,
  toDateKey,
  toMonthKey,
} from '@/foundation/commonUtils';
import { dayjs } from '@/foundation/dates';
import { getDayName, toHourMM } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';
import type { ClassSession, Maybe, Remark, SelectedClass, TimeAttendance, TimeCardRow } from '@/foundation/records';
import {
  createId,
  policyHourRef,
  remarkPolicyRef,
  storesRef,
  studentProfileRef,
  sysOptionRef,
  timeAttendanceRef,
} from '@/foundation/refs/cloudRefs';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { statusObj } from '@/foundation/tables/commonTables';
import { CREATE_TIME_TYPE, HR_USER_TYPES } from '@/foundation/tables/hrTables';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading, once } from '../base/actions';
import { hoursOn } from '../openClass/checkIns';
import { readList } from '../base/reads';
import { readStudents, tellNotMarked } from '../openClass/classStudents';
import { sameClass } from '../openClass/sameClass';
import type { LecturerStore } from './LecturerStore';

/** Unlike everything else, the time card goes by the clock of the lecturer's device. */
// eslint-disable-next-line no-restricted-syntax
export const timeOfCard = () => new Date();

/** The time, and the part of the day that it belongs to. */
function readClock() {
  const now = timeOfCard();
  const hour = toHourMM(now);
  const band = getTimePolicy(hour);
  return { now, hour, band, card: `${toDateKey(now)} ${band.fromHour}` };
}
type Clock = ReturnType<typeof readClock>;

const movementsRef = () => collectionIn(storesRef(), 'student_attendance_movement');
const entriesOf = (student: Maybe<string>): Query<TimeAttendance> =>
  collectionIn(documentIn(studentProfileRef(), student), 'time_attendance');
const placesOf = (student: Maybe<string>, key: string) => [
  documentIn(entriesOf(student), key),
  documentIn(timeAttendanceRef(), key),
];

/** The hour in which the class meets at this time. The day of the week does not matter. */
const hourAt = ({ sessionItems }: SelectedClass, hour: number): ClassSession | undefined =>
  filled(sessionItems).find(
    ({ fromHoursNumber, toHoursNumber }) => Number(fromHoursNumber) <= hour && Number(toHoursNumber) >= hour,
  );

/** A student's valid entry for now. Entries "P" and "M" of the school's office are valid all day. */
async function entryNow(student: Maybe<string>, { now, band }: Clock): Promise<TimeAttendance | null> {
  const day = dayjs(now);
  const where = [
    ['create_date', '>=', day.startOf('day').toDate()],
    ['create_date', '<=', day.endOf('day').toDate()],
  ] as const;
  // Asks the server: a student whose entry is unknown on this device would be confirmed as absent.
  const entries = pushToArray(await cloud.find({ ...entriesOf(student), where }, 'server'));
  const counts = ({ remark, policy_type, policy_hour }: TimeAttendance) =>
    ['P', 'M'].includes(remark?.name ?? '') ||
    (policy_type?.key === 1 && policy_hour?.fromHour === band.fromHour && policy_hour.toHour === band.toHour);
  return orderByDesc(entries, 'create_date').find(counts) ?? null;
}

/** The school's policy for a present or absent student in this part of the day. */
async function policyFor(clock: Clock, remarkKey: Maybe<string>) {
  const [policies, options] = await Promise.all([
    cloud.find(policyHourRef(), 'server'),
    cloud.get(sysOptionRef(), 'server'),
  ]);
  const { attendanceA, attendanceP } = (options.fields ?? {}) as Readonly<Partial<Record<string, Maybe<Remark>>>>;
  const isAbsent = remarkKey === undefined || remarkKey === attendanceA?.key;
  const wanted = isAbsent ? attendanceA?.key : attendanceP?.key;
  const { fromHour, toHour } = clock.band;
  const policy = pushToArray(policies).find(
    ({ type, remark, toHoursNumber }) =>
      !!wanted &&
      type?.key === 1 &&
      remark?.key === wanted &&
      Number(toHoursNumber) >= fromHour &&
      Number(toHoursNumber) < toHour,
  );
  return policy
    ? {
        policy_hour: clock.band,
        policy: attendancePolicyObj(policy),
        policyKey: policy.key,
        remark: remakeObj(policy.remark),
        remarkKey: policy.remark?.key ?? '',
        policy_type: policy.type,
      }
    : null;
}
type Policy = NonNullable<Awaited<ReturnType<typeof policyFor>>>;

const entryOf = (
  student: Maybe<string>,
  course: SelectedClass,
  by: Maybe<string>,
  now: Date,
  { policy_hour, ...policy }: Policy,
): TimeAttendance => ({
  key: createId(),
  scan_card_key: null,
  create_type: CREATE_TIME_TYPE.teacher,
  create_by: by,
  create_date: now,
  create_date_key: toDateKey(now),
  studentKey: student,
  campusKey: course.campus?.key,
  schoolKey: SCHOOL.key,
  type: HR_USER_TYPES.students,
  policy_hour,
  ...policy,
  scan_date: now,
  scan_date_key: toDateKey(now),
});

/** A copy of the entry, for attendance reports. */
const movementOf = (
  row: TimeCardRow,
  entry: TimeAttendance,
  course: SelectedClass,
  session: ClassSession,
  by: Maybe<string>,
  now: Date,
) => ({
  key: createId(),
  status: statusObj.active,
  create_by: by,
  create_date: now,
  create_date_key: toDateKey(now),
  create_date_month_key: toMonthKey(now),
  studentKey: row.student.key,
  campusKey: course.campus?.key,
  schoolKey: SCHOOL.key,
  batchKey: course.batchKey,
  admissionKey: row.admissionKey,
  academicYearKey: row.academicYear?.key,
  programKey: row.program?.program?.key,
  levelKey: row.program?.key,
  scheduleKey: course.key,
  schedule_subjectKey: course.schedule_subject?.key,
  schedule_subject: course.schedule_subject,
  checkIn_date: now,
  checkIn_date_key: toDateKey(now),
  timeAttendanceKey: entry.key,
  type: entry.type ?? null,
  policy_hour: entry.policy_hour ?? null,
  policy: entry.policy ?? null,
  policyKey: entry.policyKey ?? null,
  remark: entry.remark ?? null,
  remarkKey: entry.remark?.key ?? null,
  policy_type: entry.policy_type ?? null,
  session: sessionObj(session),
  sessionKey: session.key,
});

export const timeCard = {
  /** Reads the students of the class, each with the valid entry for this part of the day. */
  async fetchStudentsInTimeAttendance(this: LecturerStore): Promise<void> {
    const { selectedCourse: course } = this;
    this.studentsTimeAttendance = [];
    this.timeCardOf = null;
    await loading(this, 'loadingFetchStudentTimeAttendance', async (isCurrent) => {
      if (!course) return alert('Invalid Course', 'Please check support for more information.');
      const isSameClass = sameClass(this);
      const clock = readClock();
      const found = await readStudents<TimeCardRow>(course.batch?.key, 'server');
      const rows = await Promise.all(
        found.map(async (row) => ({ ...row, timeAttendance: await entryNow(row.student.key, clock) })),
      );
      if (!isCurrent() || !isSameClass()) return;
      this.studentsTimeAttendance = rows;
      this.timeCardOf = clock.card;
    });
  },

  /** The remarks to choose from. They are the same for all classes, so they are read only once. */
  async fetchRemarkPolicy(this: LecturerStore): Promise<void> {
    if (this.remarkPolicies.length) return;
    const remarks = await readList(remarkPolicyRef());
    this.remarkPolicies = remarks.filter(({ name }) => name === 'A' || name === 'OK');
  },

  updateStudentsTimeAttendance(this: LecturerStore, rows: readonly TimeCardRow[]) {
    this.studentsTimeAttendance = rows;
  },

  /** Returns whether the class is in session and not confirmed yet. If not, it tells the lecturer why. */
  async isTimeCardOpen(this: LecturerStore): Promise<boolean> {
    const course = this.selectedClass;
    const { now, hour } = readClock();
    const session = hourAt(course, hour);
    const where = [
      ['create_date_key', '==', toDateKey(now)],
      ['sessionKey', '==', session?.key ?? ''],
      ['scheduleKey', '==', course.key ?? ''],
    ] as const;
    const refuse = (reason: Parameters<typeof strings>[0]) => {
      alert('', strings(reason));
      return false;
    };
    if (!hoursOn(course, getDayName()).length) return refuse('noScheduleForToday');
    if (!session) return refuse('notInschedule');
    const confirmed = await cloud.find({ ...movementsRef(), where, limit: 1 }, 'server');
    return confirmed.documents.length ? refuse('alreadyChecked') : true;
  },

  /** Whether the list was read for this part of the day. */
  isTimeCardCurrent(this: LecturerStore): boolean {
    return this.timeCardOf === readClock().card;
  },

  /** Confirms the attendance of all listed students. Those without an entry are absent. */
  async onConfirmTimeAttendance(this: LecturerStore, done?: () => void): Promise<void> {
    const { selectedClass: course, studentsTimeAttendance: rows, account } = this;
    if (!this.timeCardOf || this.savingRemarks.length) return;
    await once(this, 'loadingConfirmTimeAttendance', async (isCurrent) => {
      try {
        const clock = readClock();
        if (!(await this.isTimeCardOpen())) return;
        const { now } = clock;
        const absent = await policyFor(clock, undefined);
        const session = hourAt(course, clock.hour);
        if (!isCurrent()) return;
        if (!absent || !session) return alert('', strings('noAvailableTimeSchedule'));
        const writes = rows.flatMap((row) => {
          const { key } = row.student;
          const added = row.timeAttendance ? null : entryOf(key, course, account.key, now, absent);
          const entry = row.timeAttendance ?? added;
          if (!entry) return [];
          const movement = movementOf(row, entry, course, session, account.key, now);
          return [
            ...(added ? placesOf(key, added.key).map((set) => ({ set, fields: added })) : []),
            { set: documentIn(movementsRef(), movement.key), fields: movement },
          ];
        });
        await cloud.send(...writes);
        if (isCurrent()) done?.();
      } catch (error) {
        logFailure('confirm attendance', error);
        if (isCurrent()) alert('Unsuccessful', 'Please contact admin.');
      }
    });
  },

  /** Stores whether a student is present or absent in this part of the day. */
  async saveRemark(this: LecturerStore, { student }: TimeCardRow, remark: Remark): Promise<void> {
    const { selectedClass: course, account, savingRemarks } = this;
    const studentKey = student.key ?? '';
    const isSameClass = sameClass(this);
    if (savingRemarks.includes(studentKey)) return;
    this.savingRemarks = [...savingRemarks, studentKey];
    const former = this.studentsTimeAttendance.find((row) => row.student.key === studentKey)?.timeAttendance;
    try {
      const clock = readClock();
      const policy = await policyFor(clock, remark.key);
      if (!isSameClass()) return;
      if (!policy) return alert('', strings('noAvailableTimeSchedule'));
      const entry = former ? { ...former, ...policy } : entryOf(studentKey, course, account.key, clock.now, policy);
      const places = placesOf(studentKey, entry.key);
      await cloud.send(
        ...places.map((place) => (former ? { update: place, fields: policy } : { set: place, fields: entry })),
      );
      if (!isSameClass()) return;
      this.updateStudentsTimeAttendance(
        this.studentsTimeAttendance.map((row) =>
          row.student.key === studentKey ? { ...row, timeAttendance: entry } : row,
        ),
      );
    } catch (error) {
      logFailure('remark', error);
      if (isSameClass()) tellNotMarked(student);
    } finally {
      this.savingRemarks = this.savingRemarks.filter((key) => key !== studentKey);
    }
  },
};
