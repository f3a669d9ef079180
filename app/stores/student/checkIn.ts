import { textIn } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';
import { getServerTime } from '@/services/presence';
import type { AttendanceSession, Maybe, Picked, Position, StoredNumber, StudentCheckIn } from '@/foundation/records';
import { studentProfileRef, totalAttendanceRef } from '@/foundation/refs/cloudRefs';
import { PRESENT_STATUS } from '@/foundation/tables/attendanceTables';
import { tellEnd } from '@/foundation/outbox';
import { strings, translator } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { loading, once } from '../base/actions';
import { markOfSession, newMark, openSessionRef, placesOfMark, positionAt } from '../openClass/checkIns';
import { GivenUp, type Kind } from '../outbox/kind';
import { sameClass } from '../openClass/sameClass';
import type { StudentStore } from './StudentStore';

/** Students can check in for so long after the start, even when the lecturer's own session ends later. */
const CHECK_IN_TIME = 30 * 60_000;

type Done = (isCheckedIn: boolean) => void;

/** The student's mark in a session. */
const ownMarkRef = ({ account, selectedClass: { term, key } }: StudentStore, session: Maybe<AttendanceSession>) =>
  documentIn(totalAttendanceRef(term?.key, key, session?.key), account.key);

interface Written {
  readonly mark: StudentCheckIn;
  readonly classKey: Maybe<string>;
}

/** Meanwhile the lecturer has marked the student by hand, which stands. */
class MarkedByLecturer extends GivenUp {
  constructor(readonly status: StudentCheckIn['checkInStatus']) {
    super();
  }
}

export const checkInKind: Kind<Written, Picked, StudentCheckIn> = {
  name: 'checkIn',
  refusal: (_act, error) =>
    error instanceof MarkedByLecturer
      ? [strings('Attendance'), textIn(translator.locale, error.status)]
      : [strings('failed'), strings('wentWrong')],
  isOverWhenRefused: true,
  changes: ({ what: { mark, classKey } }) => markOfSession(mark, classKey),
  async writes({ what: { mark, classKey } }, _isFirst, stored) {
    if (!stored) return placesOfMark(mark, classKey).map((set) => ({ set, fields: mark }));
    if (stored.created_by !== mark.created_by) throw new MarkedByLecturer(stored.checkInStatus);
    return [];
  },
};

export const checkIn = {
  /** Watches the session in which students can check in now, and whether this student has. */
  async getAvailableAttendance(this: StudentStore, done?: (session: AttendanceSession | null) => void) {
    const isSameClass = sameClass(this);
    this.loadingGetAttendance = true;
    const { timestamp } = await getServerTime(this.uid);
    if (!isSameClass()) return;
    this.getAvailableAttendanceRef = this.ofClass.hold('attendance session', () =>
      cloud.watchQuery(
        openSessionRef(this.selectedClass, new Date(timestamp)),
        ({ documents }) => {
          // It is stored whole with each check-in, so it must not hold the id that lists add.
          this.attendance = documents[0]?.fields ?? null;
          if (this.attendance) this.fetchStudentAttendance();
          this.loadingGetAttendance = false;
          done?.(this.attendance);
        },
        (error) => {
          logFailure('attendance session', error);
          this.loadingGetAttendance = false;
        },
      ),
    );
  },

  fetchStudentAttendance(this: StudentStore) {
    this.studentAttendanceRef = this.ofClass.hold('own attendance', () =>
      cloud.watch(ownMarkRef(this, this.attendance), ({ fields }) => {
        this.alreadyCheckIn = !!fields;
      }),
    );
  },

  /** Checks the student in to the open session, but only once. They may have done so on another device already. */
  async checkInWithLocationOrNot(
    this: StudentStore,
    isLocationRequired: Maybe<boolean>,
    radius: Maybe<StoredNumber>,
    done?: Done,
  ) {
    const { attendance: session, selectedClass, stores } = this;
    if (!session || stores.outbox.at('checkIn', session.key).length) return;
    await once(this, 'loadingConfirmCheckIn', async (isCurrent) => {
      const [{ timestamp }, own] = await Promise.all([
        getServerTime(this.uid),
        cloud.get(ownMarkRef(this, session)).catch((error) => logFailure('own attendance', error)),
      ]);
      if (own?.fields) return;
      const now = new Date(timestamp);
      const place = isLocationRequired ? session.location : null;
      const position = place ? await positionAt(place, radius, isCurrent) : null;
      if (!isCurrent() || (place && !position)) return;
      const { term, key } = selectedClass;
      await this.batchUpdateCheckIn(session.dateTimeStart, now, session, term?.key, key, position, done);
    });
  },

  /** Stores the check-in below the term, the student and the session. */
  async batchUpdateCheckIn(
    this: StudentStore,
    start: Maybe<Date>,
    now: Date,
    session: Maybe<AttendanceSession>,
    termKey: Maybe<string>,
    classKey: Maybe<string>,
    location: Position | null,
    done?: Done,
  ) {
    if (!session || !start || now.getTime() > start.getTime() + CHECK_IN_TIME) return alert('វត្តមានផុតកំណត់');
    const mark = presentAt(this, now, session, termKey, location);
    const result = await loading(this, 'loadingConfirmCheckIn', () =>
      this.stores.outbox.send('checkIn', session.key, { what: { mark, classKey } }),
    );
    tellEnd(result, done);
  },

  clearAttendanceStore(this: StudentStore) {
    this.attendance = null;
  },
};

/** The student's own mark for a session. */
function presentAt(
  { account, uid }: StudentStore,
  now: Date,
  session: AttendanceSession,
  termKey: Maybe<string>,
  location: Position | null,
): StudentCheckIn {
  const by = { created_by: uid ?? '', created_byRef: documentIn(studentProfileRef(), uid) };
  return {
    ...newMark(account, session, termKey, now, by, PRESENT_STATUS.PRESENT),
    offlineClass: true,
    location,
  };
}
