import type { ClassSession, TimeCardRow } from '@/foundation/records';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { cloud } from '@/platform/cloud/memory';
import { createLecturer, createNavigation, list, put, schoolClass } from '../testKit';

const school = `stores/${SCHOOL.key}`;
const OK = { key: 'ok', name: 'OK', kh_name: 'វត្តមាន' };
const A = { key: 'a', name: 'A', kh_name: 'អវត្តមាន' };
const everyDay = { monday: true, tuesday: true, wednesday: true, thursday: true, friday: true, saturday: true };
const morning: ClassSession = {
  key: 'morning',
  days: { ...everyDay, sunday: true },
  fromHoursNumber: 7.3,
  toHoursNumber: 9,
};

/** Sets the time of day at the school. */
const at = (time: string) => jest.setSystemTime(new Date(`2027-01-04T${time}:00+07:00`));
const entry = (name: string, fromHour: number, more?: object) => ({
  key: `entry_${name}`,
  create_date: new Date('2027-01-04T06:50:00+07:00'),
  policy_type: { key: 1 },
  policy_hour: { fromHour, toHour: fromHour ? 17 : 12 },
  remark: { key: name, name },
  ...more,
});

let classes = 0;

async function openTimeCard(entries: Readonly<Record<string, object>> = {}) {
  const key = `card_${++classes}`;
  const students = ['Bopha', 'Chanthou', 'Dara'].map((name) => ({ key: `${name}_${key}`, full_name: name }));
  await put({
    ...Object.fromEntries(
      students.map((student) => [
        `institute_training_level_batch/${key}/students/${student.key}`,
        { key: student.key, student, admissionKey: 'admission' },
      ]),
    ),
    ...Object.fromEntries(
      Object.entries(entries).map(([name, fields]) => [`students/${name}_${key}/time_attendance/${name}`, fields]),
    ),
  });
  const { lecturer } = createLecturer();
  const schedule = schoolClass(key, { batch: { key }, sessionItems: [morning] });
  lecturer.fetchLecturerClassManager(null, schedule, 'monday', { key: 'teacher_1' }, createNavigation());
  const movements = async () =>
    (await list(`${school}/student_attendance_movement`)).filter(({ scheduleKey }) => scheduleKey === key);
  const remarks = () => lecturer.studentsTimeAttendance.map(({ timeAttendance }) => timeAttendance?.remark?.name);
  return { lecturer, movements, remarks };
}

beforeAll(() =>
  jest.useFakeTimers({
    doNotFake: [
      'setTimeout',
      'setInterval',
      'setImmediate',
      'nextTick',
      'queueMicrotask',
      'clearTimeout',
      'clearInterval',
    ],
  }),
);
afterAll(() => jest.useRealTimers());

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  at('08:10');
  clearAlerts();
  const policy = (remark: object, toHoursNumber: number) => ({
    status: { key: 1 },
    type: { key: 1 },
    toHoursNumber,
    remark,
  });
  await put({
    [`${school}/sys_option/general`]: { attendanceA: A, attendanceP: OK },
    [`${school}/time_and_attendances_policy/a`]: { key: 'a', ...policy(A, 11) },
    [`${school}/time_and_attendances_policy/ok`]: { key: 'ok', ...policy(OK, 11) },
  });
});

test('a class is confirmed once: each with their entry, and who has none as absent', async () => {
  const { lecturer, movements, remarks } = await openTimeCard({ Chanthou: entry('P', 0) });
  await lecturer.onConfirmTimeAttendance();
  expect(await movements()).toEqual([]);

  await lecturer.fetchStudentsInTimeAttendance();
  const saving = lecturer.saveRemark(lecturer.studentsTimeAttendance[0] as TimeCardRow, OK);
  // Otherwise a student whose remark is still being saved would be confirmed as absent.
  await lecturer.onConfirmTimeAttendance();
  await saving;
  expect(remarks()).toEqual(['OK', 'P', undefined]);

  const done = jest.fn();
  await Promise.all([lecturer.onConfirmTimeAttendance(done), lecturer.onConfirmTimeAttendance(done)]);
  const confirmed = await movements();
  expect(confirmed.map(({ remark }) => (remark as typeof A).name).sort()).toEqual(['A', 'OK', 'P']);
  expect(new Set(confirmed.map(({ create_date }) => Number(create_date))).size).toBe(1);
  expect(done).toHaveBeenCalledTimes(1);

  await lecturer.onConfirmTimeAttendance(done);
  expect(shownAlerts).toEqual([{ title: '', text: "You've already confirmed attendances for this class." }]);
  at('09:10');
  expect(await lecturer.isTimeCardOpen()).toBe(false);
  expect(shownAlerts.at(-1)?.text).toBe('Not in schedule period.');
});

test('in the afternoon only the entries of the office still count', async () => {
  const { lecturer, remarks } = await openTimeCard({
    Bopha: entry('OK', 0),
    Chanthou: entry('P', 0),
    Dara: entry('L', 12),
  });
  await lecturer.fetchStudentsInTimeAttendance();
  expect(remarks()).toEqual(['OK', 'P', undefined]);
  at('12:01');
  expect(lecturer.isTimeCardCurrent()).toBe(false);
  await lecturer.fetchStudentsInTimeAttendance();
  expect(remarks()).toEqual([undefined, 'P', 'L']);
});

test('without a line nobody is listed, so nobody is confirmed as absent', async () => {
  const { lecturer, movements } = await openTimeCard();
  await lecturer.fetchStudentsInTimeAttendance();
  await cloud.setLine(false);
  await expect(lecturer.fetchStudentsInTimeAttendance()).rejects.toMatchObject({ code: 'offline' });
  await lecturer.onConfirmTimeAttendance();
  await cloud.setLine(true);
  expect([lecturer.studentsTimeAttendance, lecturer.timeCardOf, await movements()]).toEqual([[], null, []]);
});
