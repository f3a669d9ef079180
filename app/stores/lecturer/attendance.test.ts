/*
 * Runs the opening of check-in windows and the marking of students by hand against a cloud, alerts
 * and a device kept in memory. A helper opens a class of two hours for a new lecturer and returns
 * readers for the stored windows and marks, so that a test can act on the store and then compare
 * documents and alerts. The school's clock and the line to the cloud are shared state: a test that
 * moves the clock or cuts the line has to restore it before it ends.
 */
import type { ClassSession } from '@/foundation/records';
import { PRESENT_STATUS } from '@/foundation/tables/attendanceTables';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import type { Write } from '@/platform/cloud';
import { cloud, school } from '@/platform/cloud/memory';
import { putDevice } from '@/platform/location/memory';
import { classPath, createLecturer, createNavigation, list, put, schoolClass, until, year } from '../testKit';

const MINUTE = 60_000;
const first: ClassSession = { key: 'hour_1', days: { monday: true } };
const second: ClassSession = { key: 'hour_2', days: { monday: true } };
const rithy = { key: 'rithy', full_name: 'Sovann Rithy', trx_id: '1001' };
const TOO_FAR = 'ទីតាំងរបស់អ្នកនៅឆ្ងាយពីកន្លែងចុះវត្តមាន';

/**
 * Numbers the classes, so that each test has paths of its own and the windows of one are never
 * counted in another.
 */
let classes = 0;

/**
 * Stores a campus, opens a class that points to it and sets the school's rules. A campus given
 * without a longitude has no place to measure from, so a position is then optional.
 */
async function openClass(campus: object = { latitude: 11.55, longitude: 104.92 }) {
  const key = `class_${++classes}`;
  const { lecturer, auth } = createLecturer();
  const path = `stores/${process.env.EXPO_PUBLIC_SCHOOL ?? 'lrd_school'}/campus/campus_${key}`;
  await put({ [path]: { key: `campus_${key}`, ...campus } });
  const open = (classKey = key) =>
    lecturer.fetchLecturerClassManager(
      null,
      schoolClass(classKey, { batchKey: 'batch_1', campus: { key: `campus_${key}` }, sessionItems: [first, second] }),
      'monday',
      { key: 'teacher_1' },
      createNavigation(),
    );
  open();
  // `rulesFor` takes these values without reading the settings from the cloud. The radius of 0
  // does not mean zero metres: the cases below still open a window at 999 m and refuse one beyond
  // 1000 m.
  auth.sys_app = { attendance_time: 45, attendanceRequireLocation: true, attendanceRequireRadiusM: 0 };
  const windows = () => list(`${classPath(key)}/attendance`);
  // Reads the three copies of a mark: under the term, the student and the window. The term's list
  // holds marks of other classes too, hence the filter. The last copy lies below the window's key,
  // so the windows are read first, and only the first of them is used.
  const marks = () =>
    Promise.all([
      list(`academic_year/${year.key}/student_attendance`).then((all) => all.filter((m) => m.scheduleKey === key)),
      list(`students/rithy/schedules/${key}/attendance`),
      windows().then(([window]) => list(`${classPath(key)}/attendance/${window?.key}/students`)),
    ]);
  return { lecturer, auth, key, open, windows, marks };
}

const titles = () => shownAlerts.map(({ title }) => title);

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  // Puts the device back at the default campus, since several tests move it or take away its
  // permission.
  putDevice({ permission: 'granted', position: { coords: { latitude: 11.55, longitude: 104.92 } } });
  clearAlerts();
});

test('a window opens once, for the class that was open at the press', async () => {
  const { lecturer, key, open, windows } = await openClass();
  const done = jest.fn();
  // Neither press is awaited, so the second comes while the first still runs and is dropped by
  // `once`.
  const pressed = lecturer.onCreateAttendance(first, 'Welcome', done);
  const again = lecturer.onCreateAttendance(first, 'Welcome', done);
  // The class was taken from the store before the first wait, so opening another one here must not
  // redirect the window.
  open('another');
  await Promise.all([pressed, again]);

  const [window, ...others] = await windows();
  expect(others).toEqual([]);
  expect(window).toMatchObject({
    message: 'Welcome',
    scheduleKey: key,
    sessionKey: 'hour_1',
    offlineClass: true,
    location: { lat: 11.55, long: 104.92 },
  });
  // The 45 minutes come from `attendance_time` in the rules that `openClass` set.
  expect(Number(window?.dateTimeExpired) - Number(window?.dateTimeStart)).toBe(45 * MINUTE);
  expect(await list(`academic_year/${year.key}/teacher_attendance`)).toContainEqual(window);
  expect(await list(`${classPath('another')}/attendance`)).toEqual([]);
  // A single call: the dropped press does not report back, not even with false.
  expect(done.mock.calls).toEqual([[true]]);
  expect(shownAlerts).toEqual([{ title: 'Classroom', text: 'Success created attendance' }]);
});

test('one window at a time, and one a day for each hour', async () => {
  const { lecturer, windows } = await openClass();
  // Near midnight, the later hours would fall on the next day.
  const untilMorning = new Date().setHours(10, 0, 0, 0) - Date.now();
  // Moves the school's clock to ten in the morning. At 14:00, for example, the offset is minus
  // four hours.
  school.clockOffset = untilMorning;
  await lecturer.onCreateAttendance(first, '');
  await lecturer.onCreateAttendance(second, '');
  // The first window ended at 10:45 and it is now 10:46, so nothing is open any more. The first
  // hour is refused because it was held today, while the second may open.
  school.clockOffset = untilMorning + 46 * MINUTE;
  await lecturer.onCreateAttendance(first, '');
  await lecturer.onCreateAttendance(second, '');
  school.clockOffset = 0;
  expect(titles()).toEqual([
    'Classroom',
    'Sorry! you already inform check attendance to student. Please wait until session expired.',
    'Sorry! You have checked attendance for this session already.',
    'Classroom',
  ]);
  expect((await windows()).map(({ sessionKey }) => sessionKey)).toEqual(['hour_1', 'hour_2']);
});

// One degree of latitude is about 111 km. From 11.55, a difference of 0.00898 is therefore just
// under 1000 m and one of 0.00901 just over it. An undefined campus selects the default of
// `openClass`, and the last row stands at the equator, far beyond any radius.
test.each([
  ['999 m away', 11.55898, undefined, 1],
  ['1001 m away', 11.55901, undefined, 0],
  ['anywhere, for a campus without coordinates', 0, { latitude: 11.55 }, 1],
])('a lecturer %s', async (_where, latitude, campus, opened) => {
  const { lecturer, windows } = await openClass(campus);
  putDevice({ position: { coords: { latitude, longitude: 104.92 } } });
  await lecturer.onCreateAttendance(first, '');
  expect(await windows()).toHaveLength(opened);
  expect(titles()).toEqual([opened ? 'Classroom' : TOO_FAR]);
});

test('a lecturer whose device does not know where it is reads so, and can try again', async () => {
  const { lecturer, windows } = await openClass();
  putDevice({ position: 'unknown' });
  await lecturer.onCreateAttendance(first, '');
  putDevice({ position: { coords: { latitude: 11.55, longitude: 104.92 } } });
  // The failed attempt must have released `loadingCreateAttendance`, or `once` would drop this
  // press.
  await lecturer.onCreateAttendance(first, '');
  expect(titles()).toEqual(['Your position could not be found. Please try again.', 'Classroom']);
  expect(await windows()).toHaveLength(1);
});

test.each([
  ['no position', { permission: 'denied' }],
  ['a rough one', { position: { coords: { latitude: 11.6, longitude: 104.9, accuracy: 5000 } } }],
] as const)('a lecturer who shares %s, which nobody needs, hears nothing of it', async (_what, device) => {
  // Without a longitude for the campus no place is required, so `positionFor` may answer null. The
  // window is then stored with no location and `offlineClass` false.
  const { lecturer, windows } = await openClass({ latitude: 11.55 });
  putDevice(device);
  await lecturer.onCreateAttendance(first, '');
  expect(await windows()).toMatchObject([{ offlineClass: false, location: null }]);
  expect(titles()).toEqual(['Classroom']);
});

test('without a line nothing is opened or marked, and the lecturer hears of it', async () => {
  const { lecturer, windows } = await openClass();
  await lecturer.onCreateAttendance(first, '');
  // Forgets the success alert of the first window, so that only the two failures are compared
  // below.
  clearAlerts();
  await cloud.setLine(false);
  await lecturer.onCreateAttendance(second, '');
  await lecturer.onManualAttendance(rithy, 'hour_1', PRESENT_STATUS.PRESENT);
  expect(shownAlerts).toEqual([
    { title: 'Classroom', text: 'Creating attendance is failed' },
    { title: 'Sovann Rithy', text: 'The attendance could not be saved. Please try again.' },
  ]);
  // The line returns before the count, which shows that the refused window was not kept for later:
  // only the first hour has one.
  await cloud.setLine(true);
  expect(await windows()).toHaveLength(1);
  // Both flags must fall after a failure too. Otherwise the buttons that depend on them would stay
  // busy.
  expect([lecturer.loadingCreateAttendance, lecturer.loadingConfirmCheckIn]).toEqual([false, false]);
});

test('a student has one mark for each window, in three places, however often it is set', async () => {
  const { lecturer, marks } = await openClass();
  // No window exists yet, so `setMark` finds no session for the hour and stops before it writes.
  await lecturer.onManualAttendance(rithy, 'hour_1', PRESENT_STATUS.PRESENT);
  expect(titles()).toEqual(['Nobody can be marked yet: no check-in was opened for this session today.']);

  await lecturer.onCreateAttendance(first, '');
  // Starts the watcher of the open window, which in turn starts the one that fills
  // `studentCheckIn`.
  await lecturer.getAvailableAttendance();
  await lecturer.onManualAttendance(rithy, 'hour_1', PRESENT_STATUS.PRESENT);
  await until(() => lecturer.studentCheckIn.length === 1);
  const [[before]] = await marks();
  await lecturer.onManualAttendance(rithy, 'hour_1', PRESENT_STATUS.ABSENT);
  const [ofTerm, ofStudent, ofSession] = await marks();
  // The spread compares the other fields with themselves. What counts is that there is one mark,
  // with the key of the earlier one and the new status, so it was updated in place.
  expect(ofTerm).toEqual([
    { ...ofTerm[0], key: before?.key, checkInStatus: PRESENT_STATUS.ABSENT, studentKey: 'rithy' },
  ]);
  expect([ofStudent, ofSession]).toEqual([ofTerm, ofTerm]);
});

test('of two quick marks the last one stays, also when the first takes longer', async () => {
  const { lecturer, marks } = await openClass();
  await lecturer.onCreateAttendance(first, '');
  // A mark exists before the race, so both quick marks below are updates of the same documents.
  await lecturer.onManualAttendance(rithy, 'hour_1', PRESENT_STATUS.PRESENT);
  const { send } = cloud;
  // Only the first write is held back, by 100 ms. Without the lock for each student, the second
  // would be stored meanwhile and then be overwritten by the older status.
  jest.spyOn(cloud, 'send').mockImplementationOnce(async (...writes: readonly Write[]) => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    return send(...writes);
  });
  // Not awaited yet: both marks join `marksOnTheirWay` before any write ends, and the list is
  // checked in that state.
  const marking = Promise.all([
    lecturer.onManualAttendance(rithy, 'hour_1', PRESENT_STATUS.ABSENT),
    lecturer.onManualAttendance(rithy, 'hour_1', PRESENT_STATUS.PERMISSION),
  ]);
  const { ABSENT, PERMISSION } = PRESENT_STATUS;
  expect(lecturer.marksOnTheirWay.map(({ checkInStatus }) => checkInStatus)).toEqual([ABSENT, PERMISSION]);
  expect(await marking).toEqual([true, true]);
  expect(lecturer.marksOnTheirWay).toEqual([]);
  const [ofTerm] = await marks();
  expect(ofTerm).toMatchObject([{ checkInStatus: PRESENT_STATUS.PERMISSION }]);
});

test('check-ins of a window that has closed do not stay', async () => {
  const { lecturer } = await openClass();
  await lecturer.onCreateAttendance(first, '');
  await lecturer.getAvailableAttendance();
  await lecturer.onManualAttendance(rithy, 'hour_1', PRESENT_STATUS.PRESENT);
  await until(() => lecturer.studentCheckIn.length === 1);
  // One minute past the end of the 45-minute window. The query carries the time at which it was
  // built, so the watcher has to be started again to notice.
  school.clockOffset = 46 * MINUTE;
  await lecturer.getAvailableAttendance();
  // The new query already has its time, so the clock can go back before the answer arrives.
  school.clockOffset = 0;
  await until(() => !lecturer.attendance);
  expect(lecturer.studentCheckIn).toEqual([]);
});
