import type { Act, AttendanceSession, Position, StudentCheckIn } from '@/foundation/records';
import { schoolTime } from '@/foundation/schoolTime';
import { PRESENT_STATUS } from '@/foundation/tables/attendanceTables';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { cloud, createDevice, school } from '@/platform/cloud/memory';
import { putDevice } from '@/platform/location/memory';
import { classPath, createNavigation, list, openApp, put, schoolClass, until, year } from '../testKit';

const MINUTE = 60_000;
const TOO_FAR = 'ទីតាំងរបស់អ្នកនៅឆ្ងាយពីកន្លែងចុះវត្តមាន';
const EXPIRED = 'វត្តមានផុតកំណត់';
const UNKNOWN = 'Your position could not be found. Please try again.';
const PRETENDED = 'ទីតាំងក្លែងក្លាយ';

const HERE: Position = { lat: 11.55, long: 104.92 };

let students = 0;

/** Places a student at this latitude, in a class where a session began so many minutes ago. */
async function meetSession({ minutesAgo = 5, latitude = 11.55, place = HERE as Position | null }) {
  const key = `student_${++students}`;
  const classKey = `class_of_${key}`;
  const dateTimeStart = new Date(Date.now() - minutesAgo * MINUTE);
  const session: AttendanceSession = {
    key: 'session',
    sessionKey: 'hour_1',
    scheduleKey: classKey,
    dateTimeStart,
    dateTimeExpired: new Date(Date.now() + 60 * MINUTE),
    location: place,
  };
  await put({ [`${classPath(classKey)}/attendance/session`]: session });
  putDevice({ permission: 'granted', position: { coords: { latitude, longitude: 104.92 } } });
  clearAlerts();

  const student = openApp({ key, full_name: 'Sok Dara', trx_id: '1001' });
  student.fetchClassManager(schoolClass(classKey), createNavigation());
  await student.getAvailableAttendance();
  await until(() => !!student.attendance && !student.alreadyCheckIn);
  const marks = async () =>
    (
      await Promise.all([
        list(`academic_year/${year.key}/student_attendance`),
        list(`students/${key}/schedules/${classKey}/attendance`),
        list(`${classPath(classKey)}/attendance/session/students`),
      ])
    ).map((found) => found.filter(({ studentKey }) => studentKey === key));
  return { student, session, dateTimeStart, marks };
}

test('a check-in stands in three places, with where and when it was', async () => {
  const { student, session, marks } = await meetSession({ minutesAgo: 29, latitude: 11.5589 });
  const done = jest.fn();
  await student.checkInWithLocationOrNot(true, 0, done);
  expect(done).toHaveBeenCalledWith(true);

  const [[ofTerm] = [], ofStudent, ofSession] = await marks();
  expect(ofTerm).toMatchObject({
    full_name: 'Sok Dara',
    fileUrl: null,
    created_byRef: { $ref: `students/${student.uid}` },
    attendanceData: session,
    checkInStatus: { key: 1, name: 'Present' },
    sessionKey: 'hour_1',
    location: { lat: 11.5589, long: 104.92, geoPoint: { $geo: [11.5589, 104.92] } },
  });
  expect(String(ofTerm?.date_key)).toHaveLength(14);
  expect(ofTerm?.checkInDateKey).toBe(Math.floor(Number(ofTerm?.date_key) / 1e6));
  expect(ofStudent).toEqual([ofTerm]);
  expect(ofSession).toEqual([ofTerm]);
  await until(() => student.alreadyCheckIn);
});

test.each([
  ['a metre too far', { latitude: 11.559 }, {}, [TOO_FAR]],
  ['half an hour late', { minutesAgo: 31 }, {}, [EXPIRED]],
  [
    'an app that pretends the place',
    {},
    { position: { coords: { latitude: 11.55, longitude: 104.92 }, mocked: true } },
    [PRETENDED],
  ],
  ['a device that does not know where it is', {}, { position: 'unknown' }, [UNKNOWN]],
  [
    'a device that only knows the town',
    {},
    { position: { coords: { latitude: 11.57, longitude: 104.92, accuracy: 5000 } } },
    [UNKNOWN],
  ],
] as const)('refused: %s', async (_case, meeting, device, titles) => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { student, marks } = await meetSession(meeting);
  putDevice(device);
  const done = jest.fn();
  await student.checkInWithLocationOrNot(true, 0, done);
  expect(shownAlerts.map(({ title }) => title)).toEqual(titles);
  expect(await marks()).toEqual([[], [], []]);
  expect(done).not.toHaveBeenCalled();
  expect(student.loadingConfirmCheckIn).toBe(false);
});

test.each([
  ['the school does not ask', false, HERE],
  ['the lecturer gave none', true, null],
])('without a place when %s', async (_case, isRequired, place) => {
  const { student, marks } = await meetSession({ latitude: 0, place });
  await student.checkInWithLocationOrNot(isRequired, null);
  expect((await marks()).map(([mark]) => mark?.location)).toEqual([null, null, null]);
});

test('a second press does nothing, be it while the first is being stored or later', async () => {
  const { student, marks } = await meetSession({});
  const press = () => student.checkInWithLocationOrNot(true, 50);
  const { bring } = cloud;
  let again: Promise<void> | undefined;
  jest.spyOn(cloud, 'bring').mockImplementationOnce((...writes) => {
    again = press();
    return bring(...writes);
  });
  await press();
  expect(again).toBeDefined();
  await again;
  await press();
  expect((await marks()).map((found) => found.length)).toEqual([1, 1, 1]);
});

test('two devices that check in at the same moment leave one mark', async () => {
  const { student, marks } = await meetSession({});
  const other = openApp({ ...student.account, key: student.uid ?? '' });
  other.selectClass(student.selectedClass);
  other.attendance = student.attendance;
  await Promise.all([student, other].map((device) => device.checkInWithLocationOrNot(false, null)));
  expect((await marks()).map((found) => found.length)).toEqual([1, 1, 1]);
});

test('a check-in without a line is not told as done, and counts from when it was made', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { student, marks } = await meetSession({});
  const done = jest.fn();
  await cloud.setLine(false);
  const before = schoolTime().getTime();
  await student.checkInWithLocationOrNot(false, null, done);
  const { outbox } = student.stores;
  expect([done.mock.calls, student.alreadyCheckIn, outbox.acts[0]?.state]).toEqual([[], false, 'waiting']);
  const after = schoolTime().getTime();
  await cloud.setLine(true);
  await until(() => student.alreadyCheckIn && !outbox.acts.length);
  const [[mark] = []] = await marks();
  const time = (mark?.checkInDate as Date).getTime();
  expect(time).toBeGreaterThanOrEqual(before);
  expect(time).toBeLessThanOrEqual(after);
});

test("a lecturer's mark of a student whose check-in still waits stands, and the student reads it", async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { student, session, marks } = await meetSession({});
  const { outbox } = student.stores;
  await cloud.setLine(false);
  await student.checkInWithLocationOrNot(false, null);
  const [waiting] = outbox.acts as readonly Act<{ readonly mark: StudentCheckIn }>[];
  const byHand = { ...waiting!.what.mark, created_by: 'teacher', checkInStatus: PRESENT_STATUS.ABSENT };
  const place = `${classPath(session.scheduleKey ?? '')}/attendance/session/students/${student.account.key}`;
  await put({ [place]: byHand }, createDevice(school));
  await cloud.setLine(true);
  await until(() => !outbox.acts.length);
  expect(shownAlerts).toEqual([{ title: 'Attendance', text: 'Absent' }]);
  expect(await marks()).toEqual([[], [], [byHand]]);
});

test('exactly half an hour after the start still counts', async () => {
  const { student, session, dateTimeStart, marks } = await meetSession({});
  const end = new Date(dateTimeStart.getTime() + 30 * MINUTE);
  const { key, term } = student.selectedClass;
  await student.batchUpdateCheckIn(dateTimeStart, end, session, term?.key, key, null);
  expect((await marks())[2]).toHaveLength(1);
});

test("the school's clock counts, whatever the device's says", async () => {
  const { student, marks } = await meetSession({});
  school.clockOffset = 30 * MINUTE;
  await student.checkInWithLocationOrNot(false, null);
  school.clockOffset = 0;
  expect(shownAlerts).toEqual([{ title: EXPIRED, text: '' }]);
  expect(await marks()).toEqual([[], [], []]);
});
