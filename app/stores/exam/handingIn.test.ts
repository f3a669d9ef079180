import { isUnsent } from '@/foundation/outbox';
import type { ActiveExam } from '@/foundation/records';
import { clearAlerts, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { cloud, CloudError, createDevice, school } from '@/platform/cloud/memory';
import { files } from '@/platform/files';
import { handedOver } from '@/platform/sharing/memory';
import { until } from '../testKit';
import { beginExam, markerOf, openExams, work } from './testKit';

const otherDevice = createDevice(school);

beforeEach(() => {
  clearAlerts();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(async () => {
  jest.restoreAllMocks();
  refuseWrites(0);
  await cloud.setLine(true);
});

test('a hand-in without a line waits for it, and brings the answers first', async () => {
  const { exam, outbox, question, answerOf } = await beginExam('chan');
  await cloud.setLine(false);
  void exam.saveStudentAnswer(question, ['b']);
  exam.typeStudentAnswer(question, 'typed');
  void exam.updateExam();
  await until(() => exam.handingIn === 'waiting');
  void exam.updateExam();
  expect((await otherDevice.get({ $ref: 'students/chan' })).fields?.classwork).toBeTruthy();
  expect(await outbox.finish()).toContain('Submit: A test');
  await cloud.setLine(true);
  await until(async () => !(await markerOf('chan')));
  expect(await answerOf(question)).toMatchObject({ answer: 'typed' });
  expect(exam.handingIn).toBe('going');
});

test('the wish to hand in outlives the app, and ends the work once and after its answers, from two tabs too', async () => {
  const { exam, outbox, question, answerOf } = await beginExam('leakena');
  await cloud.setLine(false);
  await exam.saveStudentAnswer(question, ['b']);
  await exam.updateExam();
  outbox.watchers.releaseAll();
  await cloud.setLine(true);

  const tabs = [await openExams('leakena', false), await openExams('leakena', false)];
  const { bring } = cloud;
  const ended = jest.fn();
  jest.spyOn(cloud, 'bring').mockImplementation((place, make) =>
    bring(place, async (stored) => {
      const writes = await make(stored);
      if (place?.$ref === 'students/leakena' && writes.length) ended(await answerOf(question));
      return writes;
    }),
  );
  const running = (await markerOf('leakena')) as ActiveExam;
  const opening = tabs.map((tab) => tab.exam.fetchDataExamType('leakena', running, tab.navigation));
  await Promise.all([...opening, ...tabs.map((tab) => tab.outbox.resume())]);
  await until(async () => !(await markerOf('leakena')));
  expect(tabs.map((tab) => tab.exam.handingIn)).toEqual(['going', 'going']);
  expect(ended.mock.calls).toEqual([[['b']]]);
  expect(shownAlerts).toEqual([]);
});

const refuseOnce = () => jest.spyOn(cloud, 'bring').mockRejectedValueOnce(new CloudError('denied'));

test.each([
  ['Try again', ['a']],
  ['Hand in without them', undefined],
])('while there is time, a refused answer leaves the choice: %s', async (choice, stored) => {
  const student = `srey ${choice}`;
  const { exam, question, answerOf } = await beginExam(student);
  refuseOnce();
  await exam.saveStudentAnswer(question, ['a']);
  refuseOnce();
  await exam.updateExam();
  expect(shownAlerts).toMatchObject([{ title: 'Some of your answers could not be saved.' }]);
  expect(await markerOf(student)).toBeTruthy();
  expect([exam.handingIn, exam.unsentAnswers().length]).toEqual([null, 1]);

  if (!stored) refuseOnce();
  pressAlert(choice);
  await until(async () => !(await markerOf(student)) && !exam.unsentAnswers().length);
  expect(await answerOf(question)).toEqual(stored);
  expect(shownAlerts).toHaveLength(1);
});

test('a photo that is refused while the work is handed in leaves the choice too', async () => {
  const { exam, question } = await beginExam('pisey');
  await cloud.setLine(false);
  void exam.attachFiles(question, [{ uri: 'file:///1', name: 'page.jpg', type: 'image/jpeg' }]);
  await exam.updateExam();
  jest.spyOn(cloud.files, 'upload').mockRejectedValueOnce(new CloudError('denied'));
  await cloud.setLine(true);
  await until(() => shownAlerts.length === 2);
  expect(shownAlerts.map(({ title }) => title)).toEqual([
    'Not sent: page.jpg',
    'Some of your answers could not be saved.',
  ]);
  expect(exam.handingIn).toBeNull();
  expect(await markerOf('pisey')).toBeTruthy();
});

test('a time that runs out while the hand-in waits for the line ends the exam, also without an answer', async () => {
  const { exam, question } = await beginExam('thida');
  const { bring } = cloud;
  jest.spyOn(cloud, 'bring').mockImplementation(async (place, make) => {
    if (place?.$ref === 'students/thida') return bring(place, make);
    await bring(place, async () => []);
    throw new CloudError('denied');
  });
  await cloud.setLine(false);
  await exam.saveStudentAnswer(question, ['a']);
  void exam.updateExam();
  await until(() => exam.handingIn === 'waiting');
  await exam.updateExam(true);
  await cloud.setLine(true);
  await until(() => !exam.unsentAnswers().length);
  expect(await markerOf('thida')).toBeNull();
  expect(shownAlerts).toEqual([
    { title: 'Some of your answers could not be saved.', text: 'Please tell your teacher.' },
  ]);
});

const refuseWrites = (count: number) => {
  school.faults = { ...school.faults, failWrites: count };
};

test.each([
  ['nothing, since it soon takes all', null],
  ['Try again, of the page', ''],
  ['Cancel, of an earlier question', 'Cancel'],
  ['Try again, of an earlier question', 'Try again'],
  ['Hand in without them, of an earlier question', 'Hand in without them'],
])('the school refuses everything while the time runs out, and the student presses %s', async (press, choice) => {
  const student = `sokhom ${press}`;
  const { exam, question, next, answerOf } = await beginExam(student);
  refuseWrites(99);
  await exam.saveStudentAnswer(question, ['a']);
  if (choice) await exam.updateExam();
  exam.typeStudentAnswer(next, 'typed');
  // Two tries of the answer, and one of the text.
  if (choice === null) refuseWrites(2);
  await exam.updateExam(true);
  if (choice !== null) {
    expect(exam.handingIn).toBe('refused');
    if (choice) pressAlert(choice);
    await until(() => exam.handingIn === 'refused');
    await exam.updateExam();
    expect(exam.handingIn).toBe('refused');
    refuseWrites(0);
    await exam.updateExam();
  }
  await until(() => !exam.unsentAnswers().length);
  expect([await markerOf(student), exam.handingIn]).toEqual([null, 'going']);
  expect([await answerOf(question), await answerOf(next)]).toEqual([['a'], { answer: 'typed' }]);
  expect(shownAlerts).toHaveLength(choice ? 1 : 0);
});

test.each([
  ['its time has run out on another device', true, null, ['a']],
  ['it was handed in before its time ran out', false, null, undefined],
  ['it is graded', true, 9, undefined],
])('an answer that arrives when %s', async (_case, isTimeUp, grade, stored) => {
  const student = `vuthy ${isTimeUp} ${grade}`;
  const { outbox, exam, question, answerOf } = await beginExam(student);
  await cloud.setLine(false);
  await exam.saveStudentAnswer(question, ['a']);
  outbox.watchers.releaseAll();
  await cloud.setLine(true);

  const phone = await openExams(student, false);
  await phone.exam.fetchDataExamType(student, (await markerOf(student)) as ActiveExam, phone.navigation);
  await phone.exam.updateExam(isTimeUp);
  expect(await markerOf(student)).toBeNull();
  const copy = { $ref: `students/${student}/student_work/maths/classwork/test` };
  if (grade) await otherDevice.write({ update: copy, fields: { grade } });
  await outbox.sendAll();
  expect(await answerOf(question)).toEqual(stored);
  expect(shownAlerts).toHaveLength(stored ? 0 : 1);
});

test('an answer that stalls on its way stays out of a work that is handed in meanwhile', async () => {
  const { outbox, exam, question, answerOf } = await beginExam('sophal');
  const { bring } = cloud;
  let flow: (() => void) | undefined;
  jest.spyOn(cloud, 'bring').mockImplementationOnce(async (place, make) => {
    await new Promise<void>((resolve) => (flow = resolve));
    return bring(place, make);
  });
  const saving = exam.saveStudentAnswer(question, ['a']);
  await until(() => !!flow);
  outbox.acts.forEach(({ id }) => outbox.wait(id));
  await otherDevice.write({ update: { $ref: 'students/sophal' }, fields: { classwork: null } });
  flow?.();
  expect(await saving).toMatchObject({ sent: false });
  expect(await answerOf(question)).toBeUndefined();
  expect(shownAlerts).toHaveLength(1);
});

test('what still waits from a first try neither changes the second one nor hands it in', async () => {
  const { outbox, exam, question, next, answerOf } = await beginExam('ratha');
  await until(() => !!exam.begunAt);
  await cloud.setLine(false);
  await exam.saveStudentAnswer(question, ['a']);
  await exam.updateExam();
  outbox.watchers.releaseAll();
  await cloud.setLine(true);

  // The teacher lets the student begin once more.
  const copy = { $ref: 'students/ratha/student_work/maths/classwork/test' };
  await otherDevice.write({ delete: copy }, { update: { $ref: 'students/ratha' }, fields: { classwork: null } });
  const second = await openExams('ratha', false);
  expect(await second.exam.startExam('ratha', work)).toEqual({ state: 'started' });
  await second.exam.fetchDataExamType('ratha', work, second.navigation);
  await until(() => !!second.exam.begunAt);
  await cloud.setLine(false);
  await second.exam.saveStudentAnswer(next, ['b']);
  await second.outbox.resume();
  await cloud.setLine(true);
  await until(() => !second.outbox.acts.some(isUnsent));
  expect([await answerOf(question), await answerOf(next), second.exam.handingIn]).toEqual([undefined, ['b'], null]);
  expect(await markerOf('ratha')).toBeTruthy();
  await second.exam.updateExam();
  expect(await markerOf('ratha')).toBeNull();
});

test('what waited while the work was handed in on another device stays out of it, and the student gets it back', async () => {
  const { exam, outbox, question, next, answerOf } = await beginExam('rachana');
  await cloud.setLine(false);
  await exam.saveStudentAnswer(question, [{ key: 'a', name: '<p>About 2.6 m</p>' }]);
  exam.typeStudentAnswer(next, 'My draft');
  await exam.saveTypedAnswers();
  await exam.attachFiles(next, [{ uri: 'file:///1', name: 'page.jpg', type: 'image/jpeg' }]);
  await exam.updateExam();
  await otherDevice.write({ update: { $ref: 'students/rachana' }, fields: { classwork: null } });
  await cloud.setLine(true);
  await until(() => outbox.acts.every(({ state }) => state === 'sent'));
  expect([await answerOf(question), await answerOf(next)]).toEqual([undefined, undefined]);
  const told = { title: expect.stringContaining('not part of it'), text: 'About 2.6 m\n\nMy draft\n\npage.jpg' };
  expect(shownAlerts).toMatchObject([told]);
  await outbox.resume();
  expect(shownAlerts).toHaveLength(1);

  // The app is closed before the student has read it.
  clearAlerts();
  const later = await openExams('rachana', false);
  await later.outbox.resume();
  expect(shownAlerts).toMatchObject([told]);
  pressAlert('Share');
  await until(async () => !(await files.list('documents/unsent')).length);
  expect(handedOver).toEqual(['About 2.6 m\n\nMy draft', expect.stringContaining('page.jpg')]);
  await (await openExams('rachana', false)).outbox.resume();
  expect(shownAlerts).toHaveLength(1);
});
