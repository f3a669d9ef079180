import type { AttachedFile, ClassworkAssignment } from '@/foundation/records';
import { WAITING } from '@/foundation/outbox';
import { CloudError } from '@/platform/cloud';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { cloud, createDevice, school } from '@/platform/cloud/memory';
import { files } from '@/platform/files';
import { classPath, createNavigation, list, openApp, put, read, schoolClass, until, year } from '../testKit';

const pick = (name: string, type = 'application/pdf') => ({ uri: `data:${type},${name}`, name, type, size: 2048 });

const teacher = createDevice(school);

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());
afterEach(() => jest.restoreAllMocks());

const workOf = (classKey: string, more?: Partial<ClassworkAssignment>): ClassworkAssignment => ({
  key: 'essay',
  assignmentKey: 'lesson_essay',
  classKey,
  termKey: year.key,
  isGroup: false,
  page_key: 1,
  point: 10,
  remark: null,
  type: { key: 2, text: 'Homework' },
  ...more,
});

const enrol = (classKey: string, ...names: string[]) =>
  put(
    Object.fromEntries(
      names.map((name) => [
        `${classPath(classKey)}/students/row_of_${name}`,
        { key: `row_of_${name}`, student: { key: name } },
      ]),
    ),
  );

function openClass(classKey: string, name: string) {
  const student = openApp({ key: name });
  student.fetchClassManager(schoolClass(classKey), createNavigation());
  return student;
}

const copyPath = (name: string, classKey: string) => `students/${name}/student_work/${classKey}/classwork/essay`;

test('one hands in for the group, and another changes it', async () => {
  const members = ['dara', 'bopha', 'vanna'];
  await enrol('group', ...members);
  const [dara, bopha] = [openClass('group', 'dara'), openClass('group', 'bopha')];
  const studentsRef = [{ student: { key: 'dara' } }, { key: 'bopha' }, { student: { key: 'vanna' } }];
  await put({ [`${classPath('group')}/groups/1`]: { key: '1', studentsKey: members, studentsRef } });
  const work = { ...workOf('group', { isGroup: true }), id: 'essay' };
  const writes = jest.spyOn(school, 'write');
  const readCopies = () => Promise.all(members.map((name) => read(copyPath(name, 'group'))));

  dara.fetchStudentGroupWork();
  await until(() => !!dara.studentGroupWork);
  const done = jest.fn();
  const essay = pick('My Essay (final).docx', 'application/msword');
  expect(await dara.submitAssignment(work, [essay], 'v1', done)).toMatchObject({ sent: true, failedFiles: [] });
  expect(done).toHaveBeenCalledWith(true);
  expect(writes).toHaveBeenCalledTimes(1);
  expect(writes.mock.calls[0]?.[1]).toHaveLength(10);
  const copies = await readCopies();
  expect(copies.map((copy) => copy?.studentKey)).toEqual(members);
  expect(copies[2]).toMatchObject({
    key: 'essay',
    note: 'v1',
    status: { key: 1, text: 'Submitted' },
    classworkKey: 'lesson_essay',
    lessonType: { key: 2 },
    created_byRef: { $ref: 'students/dara' },
    classMaterialRef: { $ref: `${classPath('group')}/classwork/essay` },
    attachFile: [
      {
        filename: expect.stringMatching(/^[A-Za-z0-9]{5}\d{13}-MyEssayfinal\.docx$/),
        name: 'My Essay (final).docx',
        fileSize: 2048,
        fileType: 'application/msword',
        type: 'application',
      },
    ],
  });
  expect(copies[2]).not.toHaveProperty('id');
  expect(await read('students/vanna/files/essay')).toMatchObject({ studentKey: 'vanna', note: 'v1' });
  expect(await read('students/vanna/student_work/group')).toEqual({
    key: 'group',
    ref: { $ref: classPath('group') },
  });
  expect(await read(`${classPath('group')}/students/row_of_dara/student_work/essay`)).toMatchObject({ note: 'v1' });

  // Another member of the group opens the work before the teacher has graded any copy.
  await bopha.fetchSubmittedAssignment(work);
  const handedIn = bopha.studentAssignment.attachFile ?? [];
  writes.mockClear();
  expect(await bopha.submitAssignment(work, handedIn, 'v1', done)).toMatchObject({ sent: false, unchanged: true });
  expect(writes).not.toHaveBeenCalled();
  const graded = { grade: 8, gradeDate: new Date(), remark: 'Well done' };
  await cloud.write({ update: { $ref: copyPath('vanna', 'group') }, fields: graded });
  await bopha.submitAssignment(work, [pick('new.pdf')], 'v2');
  const changed = await readCopies();
  expect(changed.map((copy) => copy?.note)).toEqual(['v2', 'v2', 'v1']);
  // Who has a grade keeps what was graded.
  expect(changed[2]).toEqual({ ...copies[2], ...graded });
  expect(await read('students/vanna/files/essay')).toMatchObject({ note: 'v1', attachFile: handedIn });
});

test('who has left the class gets no copy of what the group hands in, and does not keep it from handing in', async () => {
  const members = ['dara', 'bopha', 'vanna'];
  await enrol('smaller', ...members);
  await put({
    [classPath('smaller')]: { key: 'smaller', enrollmentStudentKey: ['dara', 'bopha'] },
    [`${classPath('smaller')}/groups/1`]: {
      key: '1',
      studentsKey: members,
      studentsRef: members.map((key) => ({ key })),
    },
  });
  await openClass('smaller', 'dara').submitAssignment(workOf('smaller', { isGroup: true }), [pick('map.pdf')], '');
  const copies = await Promise.all(members.map((name) => read(copyPath(name, 'smaller'))));
  expect(copies.map((copy) => copy?.studentKey)).toEqual(['dara', 'bopha', undefined]);
});

test('a file that the school refuses does not take the earlier one with it', async () => {
  await enrol('replacing', 'dara');
  const student = openClass('replacing', 'dara');
  const work = workOf('replacing');
  await student.submitAssignment(work, [pick('first.pdf')], '');
  await student.fetchSubmittedAssignment(work);
  const names = async () =>
    ((await read(copyPath('dara', 'replacing')))?.attachFile as AttachedFile[]).map(({ name }) => name);

  const upload = jest.spyOn(cloud.files, 'upload').mockRejectedValueOnce(new CloudError('denied'));
  const better = pick('better.pdf');
  expect(await student.submitAssignment(work, [better], 'Sorry')).toMatchObject({ failedFiles: ['better.pdf'] });
  expect([await names(), student.studentAssignment.note]).toEqual([['first.pdf'], 'Sorry']);
  upload.mockRestore();
  await student.submitAssignment(work, [better], 'Sorry');
  expect(await names()).toEqual(['better.pdf']);
});

test('who hands in without having seen what others did meanwhile takes nothing away', async () => {
  const members = ['rithy', 'sreymom'];
  await enrol('together', ...members);
  await put({
    [`${classPath('together')}/groups/1`]: {
      key: '1',
      studentsKey: members,
      studentsRef: members.map((key) => ({ key })),
    },
  });
  const work = workOf('together', { isGroup: true });
  const [rithy, sreymom] = [openClass('together', 'rithy'), openClass('together', 'sreymom')];
  await rithy.fetchSubmittedAssignment(work);
  await rithy.submitAssignment(work, [pick('map.pdf')], '12 metres');
  // Both hand in at the same moment, after having read the same submission.
  await Promise.all([
    rithy.submitAssignment(work, [...(rithy.studentAssignment.attachFile ?? []), pick('plan.pdf')], '12 metres'),
    sreymom.submitAssignment(work, [pick('picture.png')], 'With a ladder'),
  ]);
  for (const member of members) {
    const copy = await read(copyPath(member, 'together'));
    expect(copy?.note).toBe('12 metres\nWith a ladder');
    const names = (copy?.attachFile as AttachedFile[]).map(({ name }) => name);
    expect(names.sort()).toEqual(['map.pdf', 'picture.png', 'plan.pdf']);
  }

  // What one of them adds is shown to the other, who can change it then.
  await sreymom.fetchSubmittedAssignment(work);
  const known = sreymom.studentAssignment.attachFile ?? [];
  await sreymom.submitAssignment(work, [...known, pick('new.pdf')], '12 metres\nWith a ladder');
  const shown = () => rithy.studentAssignment.attachFile ?? [];
  await until(() => shown().length === 4);
  await rithy.submitAssignment(
    work,
    shown().filter(({ name }) => name !== 'plan.pdf'),
    '',
  );
  const copy = await read(copyPath('sreymom', 'together'));
  expect(copy?.note).toBe('');
  expect((copy?.attachFile as AttachedFile[]).map(({ name }) => name).sort()).toEqual([
    'map.pdf',
    'new.pdf',
    'picture.png',
  ]);
});

test('work that waits is replaced by what is handed in later', async () => {
  await enrol('later', 'dara');
  const student = openClass('later', 'dara');
  const work = workOf('later');
  await student.fetchSubmittedAssignment(work);
  await cloud.setLine(false);
  expect(await student.submitAssignment(work, [pick('first.pdf')], 'first')).toEqual(WAITING);
  const { outbox } = student.stores;
  const [waiting] = outbox.at('homework', work.key);
  expect(await student.submitAssignment(work, [...(waiting?.files ?? []), pick('second.pdf')], 'second')).toEqual(
    WAITING,
  );
  expect(outbox.acts).toHaveLength(1);
  await cloud.setLine(true);
  await until(() => !outbox.acts.length);
  expect(student.studentAssignment).toMatchObject({
    note: 'second',
    attachFile: [{ name: 'first.pdf' }, { name: 'second.pdf' }],
  });
});

test.each([
  ['without a group', undefined],
  ['in a group without members', { key: '1', studentsKey: ['alone'] }],
])('group work of a student %s is their own', async (name, group) => {
  await enrol(name, 'alone');
  if (group) await put({ [`${classPath(name)}/groups/1`]: group });
  const { sent } = await openClass(name, 'alone').submitAssignment(
    workOf(name, { isGroup: true }),
    [pick('plan.pdf')],
    '',
  );
  expect(sent).toBe(true);
  expect(await read(copyPath('alone', name))).toMatchObject({ studentKey: 'alone' });
});

test('what did not go up is named, and can be tried again', async () => {
  await enrol('trying', 'sophea');
  const student = openClass('trying', 'sophea');
  const work = workOf('trying');
  const plan = pick('plan.pdf');
  const copies = () => files.list('documents/unsent');

  const upload = jest.spyOn(cloud.files, 'upload').mockRejectedValue(new CloudError('denied'));
  const done = jest.fn();
  expect(await student.submitAssignment(work, [plan], '', done)).toEqual({ sent: false, failedFiles: ['plan.pdf'] });
  expect(done).not.toHaveBeenCalled();
  expect(student.progressSubmitAssignment).toBe(false);
  expect(await read(copyPath('sophea', 'trying'))).toBeNull();
  expect(await copies()).toHaveLength(1);

  upload.mockResolvedValueOnce('https://school.example/drawing');
  const both = [pick('drawing', 'image/png'), plan];
  expect(await student.submitAssignment(work, both, '')).toMatchObject({ sent: true, failedFiles: ['plan.pdf'] });
  expect(await copies()).toHaveLength(1);

  await student.fetchSubmittedAssignment(work);
  const stored = student.studentAssignment.attachFile ?? [];
  expect(stored).toMatchObject([{ filename: expect.stringMatching(/-drawing\.unknown$/), type: 'image' }]);
  expect(await student.submitAssignment(work, [...stored, plan], '')).toEqual({
    sent: false,
    failedFiles: ['plan.pdf'],
  });

  upload.mockResolvedValueOnce('https://school.example/plan');
  expect(await student.submitAssignment(work, [...stored, plan], '')).toMatchObject({ sent: true, failedFiles: [] });
  await until(async () => !(await copies()).length);
  expect(await read(copyPath('sophea', 'trying'))).toMatchObject({
    attachFile: [{ name: 'drawing' }, { name: 'plan.pdf' }],
  });
});

test('files of a submission that could not be read are not replaced', async () => {
  await enrol('unread', 'rithy');
  const student = openClass('unread', 'rithy');
  const work = workOf('unread');
  await student.submitAssignment(work, [pick('first.pdf')], 'my first');

  await cloud.clearCache();
  await cloud.setLine(false);
  await expect(student.fetchSubmittedAssignment(work)).rejects.toThrow('offline');
  expect(await student.submitAssignment(work, [pick('second.pdf')], '')).toEqual(WAITING);

  await cloud.setLine(true);
  await until(() => !student.stores.outbox.acts.length);
  expect(await read(copyPath('rithy', 'unread'))).toMatchObject({
    note: 'my first',
    attachFile: [{ name: 'first.pdf' }, { name: 'second.pdf' }],
  });
});

test('a student without a row in the class keeps the work all the same', async () => {
  const { sent } = await openClass('guests', 'guest').submitAssignment(workOf('guests'), [pick('plan.pdf')], '');
  expect(sent).toBe(true);
  expect(await list('students/guest/files')).toHaveLength(1);
});

test('a work that the teacher has graded meanwhile stays as it was, and the student hears why', async () => {
  clearAlerts();
  await enrol('graded', 'chenda');
  const student = openClass('graded', 'chenda');
  const work = workOf('graded', { title: 'An essay' });
  await student.fetchSubmittedAssignment(work);
  await student.submitAssignment(work, [pick('first.pdf')], 'first');
  await cloud.setLine(false);
  expect(await student.submitAssignment(work, [pick('second.pdf')], 'second')).toEqual(WAITING);
  await teacher.write({ update: { $ref: copyPath('chenda', 'graded') }, fields: { grade: 8 } });
  await cloud.setLine(true);
  const { outbox } = student.stores;
  await until(() => outbox.refused('homework', work.key).length > 0);
  expect(await read(copyPath('chenda', 'graded'))).toMatchObject({ note: 'first', attachFile: [{}] });
  expect(shownAlerts.at(-1)?.text).toBe('You cannot resubmit it because your work has been graded.');
  expect(outbox.acts).toMatchObject([{ text: 'second', files: [{ name: 'second.pdf' }] }]);
});

test('work whose answer was lost is there once when the student goes on, without the file taken out since', async () => {
  await enrol('written on', 'kosal');
  const student = openClass('written on', 'kosal');
  const work = workOf('written on');
  await student.fetchSubmittedAssignment(work);
  const { bring } = cloud;
  jest.spyOn(cloud, 'bring').mockImplementationOnce(async (...args) => {
    await bring(...args);
    // The school has it, but neither its answer nor what the page watches comes back.
    await cloud.setLine(false);
    throw new CloudError('offline');
  });
  expect(await student.submitAssignment(work, [pick('plan.pdf'), pick('draft.pdf')], 'With a')).toEqual(WAITING);
  const [waiting] = student.stores.outbox.at('homework', work.key);
  await student.submitAssignment(work, waiting?.files.slice(0, 1) ?? [], 'With a ladder');
  await cloud.setLine(true);
  await until(() => !student.stores.outbox.acts.length);
  expect(await read(copyPath('kosal', 'written on'))).toMatchObject({
    note: 'With a ladder',
    attachFile: [{ name: 'plan.pdf' }],
  });
});
