import type { ClassworkAssignment } from '@/foundation/records';
import { cloud, CloudError } from '@/platform/cloud';
import { createDevice, school } from '@/platform/cloud/memory';
import { classPath, createNavigation, openApp, put, schoolClass, until } from '../testKit';

const teacher = createDevice(school);
const keysOf = (works: readonly ClassworkAssignment[]) => works.map(({ key }) => key).join(' ');

const assign = (classKey: string, key: string, page_key: number, isGroup = false) =>
  put({ [`${classPath(classKey)}/classwork/${key}`]: { key, page_key, isGroup } }, teacher);

function openClass(key: string) {
  const student = openApp({ key: 'student_1' });
  student.fetchClassManager(schoolClass(key), createNavigation());
  return student;
}

test('own work and group work stand apart, the latest first, and follow the teacher', async () => {
  await assign('math', 'old', 1);
  await assign('math', 'new', 2);
  await assign('math', 'together', 3, true);
  const student = openClass('math');
  student.fetchClasswork();
  student.fetchGroupWork();
  expect([student.loadingClasswork, student.loadingGroupWork]).toEqual([true, true]);
  await until(() => !student.loadingClasswork && !student.loadingGroupWork);
  expect(keysOf(student.classworkWithSubmittedData)).toBe('new old');
  expect(keysOf(student.groupWorkWithSubmittedData)).toBe('together');

  await assign('math', 'newest', 4);
  await until(() => student.classworkWithSubmittedData.length === 3);

  // The list is drawn again after a submission, since its badges depend on that.
  const drawn = student.classworkWithSubmittedData;
  await put({ 'students/student_1/student_work/math/classwork/old': { key: 'old', isGroup: false } });
  await until(() => student.classworkWithSubmittedData !== drawn);
});

test('a list goes on while another page shows it, and ends with the last', async () => {
  await assign('shared', 'first', 1);
  const student = openClass('shared');
  student.fetchClasswork();
  student.fetchClasswork();
  await until(() => !student.loadingClasswork);
  student.unSubscribeClassworkRef();
  await assign('shared', 'second', 2);
  await until(() => student.classworkData.length === 2);

  student.fetchClassManager(schoolClass('next'), createNavigation());
  expect(student.classworkWithSubmittedData).toEqual([]);
  const works = student.fetchClasswork();
  await works;
  works.release();
  await assign('next', 'late', 1);
  await cloud.get({ $ref: classPath('next') }, 'server');
  expect(student.classworkData).toEqual([]);
});

test('a list that is refused stops loading, and can be opened again', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  await assign('refused', 'first', 1);
  const student = openClass('refused');
  jest.spyOn(cloud, 'watchQuery').mockImplementationOnce((_query, _onChange, onFailure) => {
    queueMicrotask(() => onFailure?.(new CloudError('denied')));
    return () => {};
  });
  student.fetchClasswork();
  await until(() => !student.loadingClasswork);
  student.fetchClasswork();
  await until(() => student.classworkData.length === 1);
});

test('the group is the one that names the student', async () => {
  const groups = `${classPath('groups')}/groups`;
  await put({ [`${groups}/1`]: { key: '1', studentsKey: [] }, [`${groups}/2`]: { key: '2', studentsKey: ['other'] } });
  const student = openClass('groups');
  student.fetchStudentGroupWork();
  await put({ [`${groups}/3`]: { key: '3', studentsKey: ['other', 'student_1'] } }, teacher);
  await until(() => student.studentGroupWork?.key === '3');
  await put({ [`${groups}/3`]: { key: '3', studentsKey: ['other'] } }, teacher);
  await until(() => student.studentGroupWork === null);
});
