import { filled, groupBy, orderByAsc, schoolDayKey } from '@/foundation/commonUtils';
import { dayjs, readInPhnomPenh } from '@/foundation/dates';
import { schoolDayName } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';
import {
  type CalendarSchedule,
  campusKeyOf,
  type ClassSchedule,
  type Maybe,
  type ProgramAcademic,
  type Weekday,
} from '@/foundation/records';
import { admissionCampusRef, appCampusRef, type Key, levelRef, termRef } from '@/foundation/refs/cloudRefs';
import { isOrva } from '@/foundation/schoolFlavours';
import { watchAppState } from '@/platform/appState';
import { cloud, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { setAdmission } from '@/services/appStorage';
import { getServerTime } from '@/services/presence';
import { loading, same } from '../base/actions';
import { readDocument, readList, retryWhenOnline } from '../base/reads';
import { tellFailure } from '../base/tellFailure';
import type { StudentStore } from './StudentStore';

export type Schedules = readonly ClassSchedule[];
export type Done = (schedules: Schedules) => void;

export const schedulesRef = (term: Key): Query<ClassSchedule> => collectionIn(documentIn(termRef(), term), 'schedules');

/** A student's classes. At ORVA they depend on the enrolment, at other schools on the batch. */
export const studentSchedulesRef = (student: Key, batch: Key, term: Key): Query<ClassSchedule> =>
  isOrva
    ? { ...schedulesRef(term), where: [['enrollmentStudentKey', 'array-contains', student ?? '']] }
    : {
        ...collectionIn(documentIn(levelRef(), batch), 'schedules'),
        where: [['academicYear.key', '==', term ?? '']],
      };

/** The classes that meet on this day of the week. */
const onWeekday = (schedules: Schedules, day: Weekday): Schedules =>
  schedules.filter(({ sessionItems }) => filled(sessionItems).some(({ days }) => days?.[day]));

/** Finds the classes of a day in ORVA's calendar, which has every single meeting and knows holidays. */
async function onCalendar(schedules: Schedules, date: Date): Promise<Schedules> {
  const midnight = readInPhnomPenh(String(schoolDayKey(date)));
  const meets = await Promise.all(
    schedules.map(async ({ key, academicYear, sessionDays }) => {
      const calendar = collectionIn<CalendarSchedule>(documentIn(termRef(), academicYear?.key), 'calendar_schedules');
      const { documents } = await cloud.find({
        ...calendar,
        where: [
          ['scheduleKey', '==', key],
          ['isHoliday', '==', false],
          ['date', '>=', midnight],
          ['date', '<', dayjs(midnight).add(24, 'hour').toDate()],
        ],
        orderBy: [['date']],
        limit: 1,
      });
      const code = documents[0]?.fields.dayOption?.code;
      return !!code && !!sessionDays?.includes(code);
    }),
  );
  return schedules.filter((_schedule, index) => meets[index]);
}

async function meetingToday(schedules: Schedules, studentKey: Maybe<string>): Promise<Schedules> {
  if (!isOrva) return onWeekday(schedules, schoolDayName() as Weekday);
  const { timestamp } = await getServerTime(studentKey);
  return onCalendar(schedules, new Date(timestamp));
}

/** Watches the document of the student's campus. */
function watchCampus(store: StudentStore) {
  const key = campusKeyOf(store.account);
  if (!key) return;
  store.watchers.hold('campus', () =>
    cloud.watch(documentIn(appCampusRef(), key), ({ fields }) => {
      store.campusData = fields;
    }),
  );
}

/** Reads the classes of a programme. It stops when `isSame` is no longer true. */
async function load(store: StudentStore, program: ProgramAcademic, isSame: () => boolean) {
  // Not known after a start without a connection.
  if (!store.periodOf(program) && !store.config) await store.learnPeriods();
  const admission = await readDocument(admissionCampusRef(program.admissionKey));
  if (!isSame()) return;
  store.useProgram(program, admission?.academicYear ?? store.periodOf(program));
  store.batchKey = admission?.batchKey ?? '';
  setAdmission(program, store.term).catch((error) => logFailure('admission', error));
  const list = await readList(studentSchedulesRef(store.account.key, store.batchKey, store.term?.key));
  if (!isSame()) return;

  const found = orderByAsc(list, 'session.fromHoursNumber');
  store.schedules = found;
  store.groupByBatch = groupBy(found, 'batch.key', 'code');
  if (store.term) store.stores.messaging.subscribeTopics(store.term.key, found);
  await pickToday(store);
}

export async function pickToday(store: StudentStore) {
  const { schedules, account } = store;
  const today = await meetingToday(schedules, account.key);
  if (store.schedules === schedules) store.todaySchedules = today;
}

/** Chooses the classes of the day again when the app returns on another day. */
export function followDays(store: StudentStore) {
  let day = schoolDayKey();
  store.watchers.hold('day', () =>
    watchAppState((state) => {
      const today = schoolDayKey();
      if (state !== 'foreground' || today === day) return;
      pickToday(store).then(
        () => (day = today),
        (error) => logFailure('classes of the day', error),
      );
    }),
  );
}

export const schedules = {
  /** Reads the classes of a student's programme in the current year or term, and which of them meet today. */
  async fetchStudentSchedules(this: StudentStore, program?: Maybe<ProgramAcademic>, done?: Done) {
    if (program) this.programAcademic = program;
    const chosen = this.programAcademic;
    // Lecturers and guests have no programme. A lecturer's own list may be loading just now.
    if (!chosen) return done?.([]);
    const isSamePerson = same(() => this.uid);
    const isSameProgram = same(() => this.programAcademic?.admissionKey);
    const isSame = () => isSamePerson() && isSameProgram();

    watchCampus(this);
    followDays(this);
    await loading(this, 'loadingSchedule', async () => {
      try {
        await retryWhenOnline(() => load(this, chosen, isSame), isSame).catch(
          (error) => isSame() && tellFailure(error),
        );
      } finally {
        if (isSamePerson()) done?.(this.schedules);
      }
    });
  },
};
