import type { ClassSchedule } from '@/foundation/records';
import { classPath, createNavigation, list, openApp, put, read, schoolClass, until } from '../testKit';

const history = schoolClass('history', { instructor: { key: 'teacher_1' } });
const science = schoolClass('science');
const student = openApp({ key: 'student_1' });

const openSession = (schedule: ClassSchedule) =>
  put({
    [`${classPath(schedule.key)}/attendance/today`]: {
      key: 'today',
      scheduleKey: schedule.key,
      dateTimeStart: new Date(),
      dateTimeExpired: new Date(Date.now() + 3_600_000),
    },
  });

test('what happens in a class that was left changes nothing in the next', async () => {
  await put({ [classPath('history')]: history, [classPath('science')]: science });
  await put({ 'employees/teacher_1': { key: 'teacher_1', full_name: 'Chan Thida' } });
  await openSession(history);
  const navigation = createNavigation();

  student.fetchClassManager(history, navigation);
  student.fetchSelectedLesson();
  await student.getAvailableAttendance();
  await until(() => !!student.attendance && !!student.instructor);
  await put({ [classPath('history')]: { ...history, totalLesson: 1 } });
  await until(() => student.selectedClass.totalLesson === 1);

  student.fetchClassManager(science, navigation);
  expect(student).toMatchObject({ attendance: null, instructor: null, selectedClass: { key: 'science' } });
  await put({ [classPath('history')]: { ...history, totalLesson: 2, totalDiscussion: 1 } });
  await openSession(history);

  await openSession(science);
  await student.getAvailableAttendance();
  await until(() => !!student.attendance);
  expect(student.selectedClass.key).toBe('science');
  await student.checkInWithLocationOrNot(false, null);
  expect(await list('students/student_1/schedules/science/attendance')).toMatchObject([{ scheduleKey: 'science' }]);
  expect(await list('students/student_1/schedules/history/attendance')).toEqual([]);
  expect(navigation.opened).toEqual(['TAB', 'TAB']);
});

test('a teacher who is read too late is not shown in the next class', async () => {
  student.fetchClassManager(history, createNavigation());
  student.fetchClassManagerParent(science, null, createNavigation());
  await read('employees/teacher_1');
  expect(student.instructor).toBeNull();
});
