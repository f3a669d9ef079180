import type { ClassSchedule } from '@/foundation/records';
import { putApp } from '@/platform/appState/memory';
import { classPath, openApp, put, schoolClass, until, year } from '../testKit';

const taught = { instructor: { key: 'teacher_1' } };
const assisted = { instructorKeys: ['teacher_1'] };
const at = (fromHoursNumber: number) => ({ session: { fromHoursNumber } });
const keysOf = (schedules: readonly ClassSchedule[]) => schedules.map(({ key }) => key).join(' ');

function openLecturer() {
  const lecturer = openApp({ key: 'teacher_1' });
  lecturer.academicYear = year;
  lecturer.academicTerm = { key: 'term_1' };
  return lecturer;
}

beforeAll(() =>
  put({
    [classPath('math')]: schoolClass('math', { ...taught, ...assisted, ...at(9) }),
    [classPath('art')]: schoolClass('art', { ...assisted, ...at(7.3) }),
    [classPath('other')]: schoolClass('other', at(8)),
    'academic_year/term_1/schedules/english': schoolClass('english', { ...taught, ...at(13) }),
  }),
);

test('a phone that stays open over night lists the classes of the new day', async () => {
  const clock = jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'setTimeout', 'queueMicrotask'] });
  const on = (day: string) => ({ ...assisted, sessionItems: [{ days: { [day]: true } }] });
  await put({
    'academic_year/term_2/schedules/friday': schoolClass('friday', on('friday')),
    'academic_year/term_2/schedules/saturday': schoolClass('saturday', on('saturday')),
  });
  clock.setSystemTime(new Date(2027, 0, 1, 16));
  const lecturer = openLecturer();
  await lecturer.fetchAssistantSchedules('term_2');
  await until(() => keysOf(lecturer.todaySchedules) === 'friday');
  clock.setSystemTime(new Date(2027, 0, 2, 7));
  putApp('foreground');
  await until(() => keysOf(lecturer.todaySchedules) === 'saturday');
  clock.useRealTimers();
});

test('a lecturer has the classes taught and assisted, each once', async () => {
  const lecturer = openLecturer();
  await lecturer.fetchTeacherSchedules(null);
  expect(keysOf(lecturer.schedules)).toBe('math english');
  await lecturer.fetchAssistantSchedules(null);
  expect(keysOf(lecturer.schedules)).toBe('art math english');
});

test('classes that are assisted from now on appear by themselves', async () => {
  const lecturer = openLecturer();
  const done = jest.fn();
  await lecturer.fetchTeacherSchedules(year.key, () => void lecturer.fetchAssistantSchedules(year.key, done));
  await until(() => keysOf(lecturer.schedules) === 'art math');
  expect(lecturer.loadingSchedule).toBe(false);
  await put({ [classPath('sport')]: schoolClass('sport', { ...assisted, ...at(8) }) });
  await until(() => keysOf(lecturer.schedules) === 'art sport math');
  expect(done).toHaveBeenLastCalledWith(lecturer.schedules);
});
