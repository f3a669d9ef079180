import type { ClassSchedule, ClassSession, ProgramAcademic } from '@/foundation/records';
import { dayjs } from '@/foundation/dates';
import { configRef } from '@/foundation/refs/cloudRefs';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { putApp } from '@/platform/appState/memory';
import { cloud, CloudError, createDevice, school } from '@/platform/cloud/memory';
import { getAdmission } from '@/services/appStorage';
import { openApp, put, schoolClass, until, year } from '../testKit';

const term = { key: 'term_1' };
const weekday = (days: number) => dayjs().add(days, 'day').format('dddd').toLowerCase();

const at = (fromHoursNumber: number, days?: number): Partial<ClassSchedule> => ({
  session: { fromHoursNumber },
  sessionItems: days === undefined ? [null] : [null, { days: { [weekday(days)]: true } } as ClassSession],
});
const in8A = { batch: { key: 'grade_8a' } };
const in8B = { batch: { key: 'grade_8b' } };

const classes = [
  schoolClass('music', { ...in8A, ...at(10, 1), code: 'c' }),
  schoolClass('math', { ...in8A, ...at(7.3, 0), code: 'b' }),
  schoolClass('art', { ...in8B, ...at(9), code: 'a' }),
  schoolClass('summer', { ...in8A, ...at(8, 0), academicYear: term }),
];
const keysOf = (schedules: readonly ClassSchedule[]) => schedules.map(({ key }) => key).join(' ');

const byYear: ProgramAcademic = {
  key: 'general',
  admissionKey: 'adm_1',
  program: { key: 'p', programOption: { key: 1 } },
};
const byTerm: ProgramAcademic = { key: 'english', admissionKey: 'adm_1' };

function openStudent() {
  const student = openApp({ key: 'student_1', campus: { key: 'north' } });
  student.academicYear = year;
  student.academicTerm = term;
  return student;
}

beforeAll(() =>
  put({
    'academics_major_admission/adm_1': { key: 'adm_1', batchKey: 'grade_8' },
    'academics_major_admission/adm_2': { key: 'adm_2' },
    'stores/lrd_school/campus/north': { key: 'north', name: 'North' },
    ...Object.fromEntries(classes.map((one) => [`institute_training_level_batch/grade_8/schedules/${one.key}`, one])),
  }),
);

afterEach(() => jest.restoreAllMocks());

test('the classes of a student, and which of them meet today', async () => {
  const student = openStudent();
  const follow = jest.spyOn(cloud.push, 'subscribe').mockResolvedValue();
  const done = jest.fn();
  await student.fetchStudentSchedules(byYear, done);
  expect(keysOf(student.schedules)).toBe('math art music');
  expect(keysOf(student.todaySchedules)).toBe('math');
  expect(keysOf(student.groupByBatch)).toBe('art math');
  expect(done).toHaveBeenCalledWith(student.schedules);
  expect(follow.mock.calls.flat()).toEqual(['math', 'art', 'music']);
  await until(() => student.campusData?.name === 'North');
});

test.each([
  ['a programme that runs by the term', byTerm, 'summer'],
  ['an admission without a batch', { ...byYear, admissionKey: 'adm_2' }, ''],
])('%s', async (_case, program, expected) => {
  const student = openStudent();
  await student.fetchStudentSchedules(program);
  expect(keysOf(student.schedules)).toBe(expected);
});

test('the year or term is the one that the admission has now', async () => {
  await put({
    'academics_major_admission/adm_new': { key: 'adm_new', batchKey: 'grade_8', academicYear: term },
  });
  const student = openStudent();
  await student.fetchStudentSchedules({ ...byYear, admissionKey: 'adm_new' });
  expect(keysOf(student.schedules)).toBe('summer');
  expect(student).toMatchObject({ term, academicYear: term });
  expect(await getAdmission()).toMatchObject({ admission: { admissionKey: 'adm_new' }, academicYear: term });
});

test('an app that comes to the front on the next day shows the classes of that day', async () => {
  const student = openStudent();
  await student.fetchStudentSchedules(byYear);
  putApp('foreground');
  expect(keysOf(student.todaySchedules)).toBe('math');
  jest.useFakeTimers({ now: Date.now() + 24 * 3_600_000, doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  putApp('foreground');
  jest.useRealTimers();
  await until(() => keysOf(student.todaySchedules) === 'music');
  student.stores.student.watchers.releaseAll();
});

test('without a programme there are no classes to load, and a lecturer keeps theirs', async () => {
  const lecturer = openApp({ key: 'teacher_1' });
  lecturer.schedules = classes;
  const done = jest.fn();
  await lecturer.fetchStudentSchedules(null, done);
  expect(done).toHaveBeenCalledWith([]);
  expect(lecturer.schedules).toBe(classes);
});

test('without a connection nothing is said to be empty, and the classes come as soon as there is one', async () => {
  const admission = { key: 'adm_3', batchKey: 'grade_8' };
  const periods = { year, term };
  await put({ 'academics_major_admission/adm_3': admission, [configRef().$ref]: periods }, createDevice(school));
  await cloud.setLine(false);
  const student = openApp({ key: 'student_1' });
  const loaded = student.fetchStudentSchedules({ ...byYear, admissionKey: 'adm_3' });
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(student.loadingSchedule).toBe(true);
  await cloud.setLine(true);
  await loaded;
  expect(student.term).toEqual(year);
  expect(keysOf(student.schedules)).toBe('math art music');
});

test('a programme that was chosen meanwhile wins, and both callers hear', async () => {
  const student = openStudent();
  const done = jest.fn();
  const first = student.fetchStudentSchedules(byYear, done);
  await Promise.all([first, student.fetchStudentSchedules({ ...byYear, admissionKey: 'adm_2' }, done)]);
  expect(student.schedules).toEqual([]);
  expect(done).toHaveBeenCalledTimes(2);
  expect(student.loadingSchedule).toBe(false);
});

test('a refused read is told, and the classes stay', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  clearAlerts();
  const student = openStudent();
  student.schedules = classes;
  jest.spyOn(cloud, 'find').mockRejectedValue(new CloudError('denied'));
  const done = jest.fn();
  await expect(student.fetchStudentSchedules(byYear, done)).rejects.toThrow('denied');
  expect(shownAlerts).toEqual([{ title: 'Error', text: expect.stringMatching(/^The school does not allow this/) }]);
  expect(done).toHaveBeenCalledWith(classes);
  expect(student.loadingSchedule).toBe(false);
});

test('at ORVA the calendar says which classes meet today', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.replaceProperty(process, 'env', { ...process.env, EXPO_PUBLIC_SCHOOL: 'orva_school' });
  const noon = (days: number) => dayjs().startOf('day').add(days, 'day').add(12, 'hour').toDate();
  const meetings = [
    { key: 'math', date: noon(0), code: 'D1' },
    { key: 'art', date: noon(0), code: 'D1', isHoliday: true },
    { key: 'music', date: noon(0), code: 'D2' },
    { key: 'sport', date: noon(1), code: 'D1' },
  ];
  await jest.isolateModulesAsync(async () => {
    const orva = await import('../testKit');
    for (const { key, code, date, isHoliday = false } of meetings) {
      const enrolled = { enrollmentStudentKey: ['student_1'], sessionDays: ['D1'] };
      await orva.put({
        [orva.classPath(key)]: schoolClass(key, enrolled),
        [`academic_year/${year.key}/calendar_schedules/${key}`]: {
          scheduleKey: key,
          date,
          isHoliday,
          dayOption: { code },
        },
      });
    }
    await orva.put({ [orva.classPath('other')]: schoolClass('other', { enrollmentStudentKey: ['student_2'] }) });
    const student = orva.openApp({ key: 'student_1' });
    student.academicYear = year;
    await student.fetchStudentSchedules(byYear);
    expect(student.schedules).toHaveLength(4);
    expect(keysOf(student.todaySchedules)).toBe('math');
  });
});
