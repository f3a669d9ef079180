import { orderByAsc, pageKey, pushToArray, schoolDayKey } from '@/foundation/commonUtils';
import { getExpiredAttendance } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';
import {
  type AttendanceSession,
  type ClassSession,
  type ClassStudent,
  type Maybe,
  placeOfCampus,
  type Position,
  type SelectedClass,
  type StudentCheckIn,
} from '@/foundation/records';
import { employeesRef, scheduleRef, sysRef, termRef, totalAttendanceRef } from '@/foundation/refs/cloudRefs';
import { strings } from '@/foundation/translator';
import { storedNumber } from '@/foundation/typedDigits';
import { alert } from '@/platform/alerts';
import { cloud, CloudError } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { oneAtATime } from '@/platform/locks';
import { sharedPosition } from '@/services/locationHelpers';
import { getServerTime } from '@/services/presence';
import { loading, once } from '../base/actions';
import {
  markedBy,
  newMark,
  openSessionRef,
  placesOfMark,
  positionAt,
  positionOf,
  sessionsRef,
} from '../openClass/checkIns';
import { tellNotMarked } from '../openClass/classStudents';
import { readDocument } from '../base/reads';
import { sameClass } from '../openClass/sameClass';
import type { LecturerStore, MarkByHand } from './LecturerStore';

type Done = (isCreated: boolean) => void;

/** The time by the school's clock. With the device's own, a session or a mark could get the wrong day. */
async function timeAtSchool(uid: Maybe<string>): Promise<Date> {
  const { status, timestamp } = await getServerTime(uid);
  if (status === 'offline') throw new CloudError('offline');
  return new Date(timestamp);
}

const byLecturer = (uid: Maybe<string>) => ({
  created_by: uid ?? '',
  created_byRef: documentIn(employeesRef(), uid),
});

/** The school's rules for opening a check-in session. They are read here if the page does not know them yet. */
async function rulesFor({ stores }: LecturerStore, course: SelectedClass) {
  const [config, campus] = await Promise.all([
    stores.auth.sys_app ?? readDocument(sysRef()),
    stores.location.fetchScheduleCampus(course),
  ]);
  const place = config?.attendanceRequireLocation ? placeOfCampus(campus) : null;
  return {
    place: place && { lat: place.latitude, long: place.longitude },
    radius: config?.attendanceRequireRadiusM,
    minutes: storedNumber(config?.attendance_time),
  };
}
type Rules = Awaited<ReturnType<typeof rulesFor>>;

/**
 * The lecturer's position. Null when it is unknown but not required, undefined when the lecturer may not open the
 * session here.
 */
async function positionFor({ place, radius }: Rules, isCurrent: () => boolean): Promise<Position | null | undefined> {
  if (!place) {
    const position = await sharedPosition();
    return position && positionOf(position);
  }
  return (await positionAt(place, radius, isCurrent)) ?? undefined;
}

/** Why no session can be opened now, or null. The device may not know of another one, so the server is asked. */
async function refusalOf(course: SelectedClass, session: AttendanceSession, now: Date): Promise<string | null> {
  const [open, today] = await Promise.all([
    cloud.find(openSessionRef(course, now), 'server'),
    cloud.find({ ...sessionsRef(course), where: [['date_key', '==', session.date_key]] }, 'server'),
  ]);
  if (open.documents.length) {
    return 'Sorry! you already inform check attendance to student. Please wait until session expired.';
  }
  const isHeld = today.documents.some(({ fields }) => fields.sessionKey === session.sessionKey);
  return isHeld ? 'Sorry! You have checked attendance for this session already.' : null;
}

async function setMark(
  store: LecturerStore,
  student: ClassStudent['student'],
  sessionKey: Maybe<string>,
  status: StudentCheckIn['checkInStatus'],
): Promise<boolean> {
  const { uid } = store;
  const session = await store.fetchCurrentSession(sessionKey);
  if (!session) {
    alert(strings('noCheckInToday'));
    return false;
  }
  const { termKey, scheduleKey } = session;
  const marks = totalAttendanceRef(termKey, scheduleKey, session.key);
  const [now, { fields: mark }] = await Promise.all([
    timeAtSchool(uid),
    cloud.get(documentIn(marks, student.key), 'server'),
  ]);
  if (mark) {
    const fields = { ...markedBy(now, byLecturer(uid)), checkInStatus: status };
    await cloud.send(...placesOfMark(mark, scheduleKey).map((update) => ({ update, fields })));
  } else {
    const fields = newMark(student, session, termKey, now, byLecturer(uid), status);
    await cloud.send(...placesOfMark(fields, scheduleKey).map((set) => ({ set, fields })));
  }
  return true;
}

export const attendance = {
  /**
   * Opens a session in which the class can check in. It belongs to the class that is open now, even if another one
   * opens before it is stored.
   */
  async onCreateAttendance(this: LecturerStore, session: ClassSession, message: string, done?: Done): Promise<void> {
    const course = this.selectedClass;
    await once(this, 'loadingCreateAttendance', async (isCurrent) => {
      try {
        const rules = await rulesFor(this, course);
        const location = await positionFor(rules, isCurrent);
        if (location === undefined || !isCurrent()) return;
        await this.createBatchAttendance(course, rules.minutes, message, session, location, isCurrent, done);
      } catch (error) {
        logFailure('open attendance', error);
        if (!isCurrent()) return;
        done?.(false);
        alert('Classroom', 'Creating attendance is failed');
      }
    });
  },

  async createBatchAttendance(
    this: LecturerStore,
    course: SelectedClass,
    minutes: Maybe<number>,
    message: string,
    session: ClassSession,
    location: Position | null,
    isCurrent: () => boolean,
    done?: Done,
  ): Promise<void> {
    const { uid } = this;
    const { term, key: classKey = '', batchKey } = course;
    const now = await timeAtSchool(uid);
    const key = `${pageKey(now)}_${classKey}`;
    const opened: AttendanceSession = {
      key,
      created_at: now,
      ...byLecturer(uid),
      date_key: schoolDayKey(now),
      page_key: pageKey(now),
      batchKey,
      dateTimeStart: now,
      dateTimeExpired: getExpiredAttendance(now, minutes),
      message: message || null,
      scheduleKey: classKey,
      scheduleRef: scheduleRef(term?.key, classKey),
      termKey: term?.key,
      session,
      sessionKey: session.key,
      offlineClass: !!location,
      location,
    };
    const refusal = await refusalOf(course, opened, now);
    if (!isCurrent()) return;
    if (refusal) {
      done?.(false);
      alert(refusal);
      return;
    }
    const ofTerm = collectionIn(documentIn(termRef(), term?.key), 'teacher_attendance');
    await cloud.send(
      { set: documentIn(sessionsRef(course), key), fields: opened },
      { set: documentIn(ofTerm, key), fields: opened },
    );
    if (!isCurrent()) return;
    done?.(true);
    alert('Classroom', 'Success created attendance');
  },

  /** Watches the open session and the students who have checked in. */
  async getAvailableAttendance(this: LecturerStore): Promise<void> {
    const isSameClass = sameClass(this);
    const { timestamp } = await getServerTime(this.uid);
    if (!isSameClass()) return;
    this.ofClass.hold('attendance session', () =>
      cloud.watchQuery(
        openSessionRef(this.selectedClass, new Date(timestamp)),
        ({ documents }) => {
          const session = documents[0]?.fields ?? null;
          // Otherwise the students of an earlier session would be shown for this one.
          if (session?.key !== this.attendance?.key) this.studentCheckIn = [];
          this.attendance = session;
          if (session) this.fetchStudentAttendance();
          else this.ofClass.release('check-ins');
          this.loadingGetAttendance = false;
        },
        (error) => {
          logFailure('attendance session', error);
          this.loadingGetAttendance = false;
        },
      ),
    );
  },

  fetchStudentAttendance(this: LecturerStore) {
    const { term, key } = this.selectedClass;
    const marks = totalAttendanceRef(term?.key, key, this.attendance?.key);
    this.ofClass.hold('check-ins', () =>
      cloud.watchQuery(
        marks,
        (answer) => {
          this.studentCheckIn = orderByAsc(pushToArray(answer), 'full_name');
          this.loadingStudentCheckIn = false;
        },
        (error) => {
          logFailure('check-ins', error);
          this.loadingStudentCheckIn = false;
        },
      ),
    );
  },

  /** Today's session for this hour of the class, even if it has ended. */
  async fetchCurrentSession(this: LecturerStore, sessionKey: Maybe<string>): Promise<AttendanceSession | null> {
    const sessions = sessionsRef(this.selectedClass);
    const today = schoolDayKey(await timeAtSchool(this.uid));
    const { documents } = await cloud.find({ ...sessions, where: [['date_key', '==', today]] }, 'server');
    return documents.find(({ fields }) => fields.sessionKey === sessionKey)?.fields ?? null;
  },

  /**
   * Sets a student's attendance in one of today's hours, in place of an earlier mark if there is one, and returns whether
   * it is stored. Two marks for one student are set one after the other. Otherwise the first could arrive last, and stay.
   */
  async onManualAttendance(
    this: LecturerStore,
    student: ClassStudent['student'],
    sessionKey: Maybe<string>,
    status: StudentCheckIn['checkInStatus'],
  ): Promise<boolean> {
    const { uid } = this;
    const mark: MarkByHand = { studentKey: student.key ?? '', sessionKey, checkInStatus: status };
    this.marksOnTheirWay = [...this.marksOnTheirWay, mark];
    try {
      return await loading(this, 'loadingConfirmCheckIn', () =>
        oneAtATime(`mark ${student.key}`, () => setMark(this, student, sessionKey, status)),
      );
    } catch (error) {
      logFailure('mark by hand', error);
      if (this.uid === uid) tellNotMarked(student);
      return false;
    } finally {
      this.marksOnTheirWay = this.marksOnTheirWay.filter((other) => other !== mark);
    }
  },
};
