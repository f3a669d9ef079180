import { clearAlerts, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import type { ActiveExam, QuestionCopy } from '@/foundation/records';
import { cloud, CloudError, createDevice, school } from '@/platform/cloud/memory';
import { handedOver } from '@/platform/sharing/memory';
import { createNavigation, list, put, read, until } from '../testKit';
import { openIfBegun } from './starting';
import { copyPath, openExams, section, work, workOf } from './testKit';

const otherDevice = createDevice(school);

beforeEach(() => {
  clearAlerts();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(async () => {
  jest.restoreAllMocks();
  await cloud.setLine(true);
  school.faults = { ...school.faults, failWrites: 0 };
});

/** Makes a student who has begun the test and is at its first question. */
async function begin(key: string) {
  const opened = await openExams(key);
  const { exam, navigation } = opened;
  expect(await exam.startExam(key, work)).toEqual({ state: 'started' });
  expect(await exam.fetchDataExamType(key, work, navigation)).toBe(true);
  const [question, next] = exam.selectedSectionQuestion as [QuestionCopy, QuestionCopy];
  const answerOf = async ({ key: id }: QuestionCopy) => (await read(`${copyPath(key)}/${id}`))?.studentAnswer;
  return { ...opened, question, next, answerOf };
}
const marker = async (key: string) => (await read(`students/${key}`))?.classwork;

test('a start gives the student a copy of their own, and marks that it runs', async () => {
  const { exam, navigation } = await begin('dara');
  const copy = (await list(copyPath('dara'))) as { schoolwork_exam_type: { key: number }; answers?: object[] }[];
  expect(copy.map(({ schoolwork_exam_type }) => schoolwork_exam_type.key).sort()).toEqual([1, 2, 2, 3, 3, 3, 3]);
  expect(await marker('dara')).toMatchObject({ classworkKey: 'test', duration: 2700, startDate: expect.any(Date) });
  expect(await read('students/dara/student_work/maths/classwork/test')).toMatchObject({
    key: 'test',
    classworkData: null,
  });
  expect(navigation.opened).toEqual(['EXAM_HOMEWORK']);
  expect(exam.dataExamAndType).toMatchObject({ duration: 45, classworkKey: 'test' });
  expect(exam.dataExamAndType).not.toHaveProperty('startDate');
  expect(exam.selectedSectionQuestion.map(({ shuffleArray }) => shuffleArray)).toEqual([0, 1, 2]);
});

test('what belongs to a sentence, a picture or a written question keeps its order', async () => {
  const kinds = ['SENTENCE', 'ESSAY', 'EXERCISES', 'PICTURE_DESCRIPTION'] as const;
  const { exam } = await openExams('bopha');
  await exam.startExam('bopha', workOf(...kinds.map((kind, place) => section(kind, kind, place, 8))));
  const copy = (await list(copyPath('bopha'))) as readonly unknown[] as readonly QuestionCopy[];
  const questions = copy.filter(({ sectionKey }) => sectionKey);
  const isOfPicture = ({ sectionKey }: QuestionCopy) => sectionKey === 'PICTURE_DESCRIPTION';
  const orders = questions.filter((question) => !isOfPicture(question)).map(({ answers }) => answers);
  expect(orders).toEqual(Array(24).fill(['a', 'b', 'c', 'd', 'e'].map((key) => expect.objectContaining({ key }))));
  const slots = questions.filter(isOfPicture).sort((a, b) => a.shuffleArray - b.shuffleArray);
  expect(slots.map(({ key }) => key)).toEqual(slots.map((_, place) => `PICTURE_DESCRIPTION_${place}`));
});

test('a running exam opens in place of another start, and what was started before is done', async () => {
  await begin('vanna');
  const { exam } = await openExams('vanna', false);
  const other = { ...work, key: 'other' };
  expect(await exam.startExam('vanna', other)).toMatchObject({ state: 'running', exam: { classworkKey: 'test' } });
  await put({ 'students/vanna': { key: 'vanna', classwork: null } });
  expect(await exam.startExam('vanna', work)).toEqual({ state: 'done' });
  expect(await marker('vanna')).toBeNull();
});

test('without a line nothing starts, now or later', async () => {
  const { exam } = await openExams('rithy');
  await cloud.setLine(false);
  expect(await exam.startExam('rithy', work)).toEqual({ state: 'offline' });
  await cloud.setLine(true);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(await marker('rithy')).toBeUndefined();
  expect(await list(copyPath('rithy'))).toEqual([]);
});

test('a start whose answer was lost opens the exam when the line is back, with the time at which it began', async () => {
  const { exam, student, navigation } = await openExams('sothea');
  cloud.cutBehindWrite();
  const start = await exam.startExam('sothea', work);
  expect(start).toEqual({ state: 'unclear' });
  openIfBegun(student.stores, navigation);
  expect(shownAlerts).toMatchObject([{ text: expect.stringContaining('It may have begun.') }]);
  await cloud.setLine(true);
  await until(() => navigation.opened.length > 0);
  expect(navigation.opened).toEqual(['EXAM_HOMEWORK']);
  expect(exam.dataExamAndType?.startDate).toEqual(((await marker('sothea')) as ActiveExam).startDate);
});

test('an exam that runs opens as soon as there is a line, with its start and where the student was', async () => {
  await begin('kanika');
  const running = { ...((await marker('kanika')) as object), classworkKey: 'test' };
  const { exam } = await openExams('kanika', false);
  const navigation = createNavigation();
  await cloud.clearCache();
  await cloud.setLine(false);
  const opening = exam.fetchDataExamType('kanika', running, navigation);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(navigation.opened).toEqual([]);
  await cloud.setLine(true);
  expect(await opening).toBe(true);
  expect(navigation.opened).toEqual(['EXAM_HOMEWORK']);
  expect(exam.dataExamAndType?.startDate).toEqual(expect.any(Date));
});

test('the copy from the school comes second: it neither opens the exam again nor leads back to the start', async () => {
  const { exam, navigation } = await begin('mony');
  const { find } = cloud;
  let arrive = () => {};
  jest.spyOn(cloud, 'find').mockImplementation(async (query, source) => {
    if (source === 'server') await new Promise<void>((resolve) => (arrive = resolve));
    return find(query, source);
  });
  const again = exam.fetchDataExamType('mony', work, navigation);
  await until(() => navigation.opened.length === 2);
  exam.fetchSelectedIndex(1);
  arrive();
  await again;
  expect(navigation.opened).toHaveLength(2);
  expect(exam.selectedSection?.key).toBe('essay');
  expect(exam.isLastSection).toBe(true);
});

test('an answer that was refused stays, and goes out with the next one', async () => {
  const { exam, question, next, answerOf } = await begin('sokha');
  school.faults = { ...school.faults, failWrites: 1 };
  expect(await exam.saveStudentAnswer(question, ['a'])).toMatchObject({ sent: false });
  expect(await answerOf(question)).toBeUndefined();
  expect(exam.unsentAnswers()).toMatchObject([{ state: 'refused' }]);
  expect(exam.answerOf(question)).toEqual(['a']);

  expect(await exam.saveStudentAnswer(next, ['b'])).toMatchObject({ sent: true });
  await until(() => !exam.unsentAnswers().length);
  expect([await answerOf(question), await answerOf(next)]).toEqual([['a'], ['b']]);
  expect(shownAlerts).toEqual([]);
});

test('a new answer takes the place of the whole old one; a text leaves the files beside it', async () => {
  const { exam, question: picked, next: question, answerOf } = await begin('phalla');
  await exam.saveStudentAnswer(picked, { key: 'q2', answerText: '12', old: true });
  await exam.saveStudentAnswer(picked, { key: 'q3', answerText: '15' });
  expect(await answerOf(picked)).toEqual({ key: 'q3', answerText: '15' });

  const answerFiles = [expect.objectContaining({ name: 'page.jpg' })];
  school.faults = { ...school.faults, failWrites: 1 };
  await exam.attachFiles(question, [{ uri: 'file:///1', name: 'page.jpg', type: 'image/jpeg' }]);
  exam.typeStudentAnswer(question, 'One page');
  expect(exam.answerOf(question)).toEqual({ answer: 'One page', answerFiles });
  await exam.saveTypedAnswers();
  await until(() => !exam.unsentAnswers().length);
  expect(await answerOf(question)).toEqual({ answer: 'One page', answerFiles });
  exam.typeStudentAnswer(question, 'Two pages');
  await exam.saveTypedAnswers();
  expect(await answerOf(question)).toEqual({ answer: 'Two pages', answerFiles });
  const send = jest.spyOn(cloud, 'change');
  await exam.saveTypedAnswers();
  expect(send).not.toHaveBeenCalled();
});

test('a hand-in without a line waits for it, and brings the answers first', async () => {
  const { exam, outbox, question, answerOf } = await begin('chan');
  await cloud.setLine(false);
  void exam.saveStudentAnswer(question, ['b']);
  exam.typeStudentAnswer(question, 'typed');
  void exam.updateExam();
  await until(() => exam.handingIn === 'waiting');
  void exam.updateExam();
  expect((await otherDevice.get({ $ref: 'students/chan' })).fields?.classwork).toBeTruthy();
  expect(await outbox.finish()).toContain('Submit: A test');
  await cloud.setLine(true);
  await until(async () => !(await marker('chan')));
  expect(await answerOf(question)).toMatchObject({ answer: 'typed' });
  expect(exam.handingIn).toBe('going');
});

test('the wish to hand in outlives the app, and ends the work once and after its answers, from two tabs too', async () => {
  const { exam, outbox, question, answerOf } = await begin('leakena');
  await cloud.setLine(false);
  await exam.saveStudentAnswer(question, ['b']);
  await exam.updateExam();
  outbox.watchers.releaseAll();
  await cloud.setLine(true);

  const tabs = [await openExams('leakena', false), await openExams('leakena', false)];
  const { change } = cloud;
  const ended = jest.fn();
  jest.spyOn(cloud, 'change').mockImplementation((place, make) =>
    change(place, async (stored) => {
      const writes = await make(stored);
      if (place.$ref === 'students/leakena' && writes.length) ended(await answerOf(question));
      return writes;
    }),
  );
  const running = { ...((await marker('leakena')) as ActiveExam), classworkKey: 'test' };
  const opening = tabs.map((tab) => tab.exam.fetchDataExamType('leakena', running, tab.navigation));
  await Promise.all([...opening, ...tabs.map((tab) => tab.outbox.resume())]);
  await until(async () => !(await marker('leakena')));
  expect(tabs.map((tab) => tab.exam.handingIn)).toEqual(['going', 'going']);
  expect(ended.mock.calls).toEqual([[['b']]]);
  expect(shownAlerts).toEqual([]);
});

const refuseOnce = () => jest.spyOn(cloud, 'change').mockRejectedValueOnce(new CloudError('denied'));

test.each([
  ['Try again', ['a']],
  ['Hand in without them', undefined],
])('while there is time, a refused answer leaves the choice: %s', async (choice, stored) => {
  const student = `srey ${choice}`;
  const { exam, question, answerOf } = await begin(student);
  refuseOnce();
  await exam.saveStudentAnswer(question, ['a']);
  refuseOnce();
  await exam.updateExam();
  expect(shownAlerts).toMatchObject([{ title: 'Some of your answers could not be saved.' }]);
  expect(await marker(student)).toBeTruthy();
  expect([exam.handingIn, exam.unsentAnswers().length]).toEqual([null, 1]);

  if (!stored) refuseOnce();
  pressAlert(choice);
  await until(async () => !(await marker(student)) && !exam.unsentAnswers().length);
  expect(await answerOf(question)).toEqual(stored);
  expect(shownAlerts).toHaveLength(1);
});

test('a photo that is refused while the work is handed in leaves the choice too', async () => {
  const { exam, question } = await begin('pisey');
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
  expect(await marker('pisey')).toBeTruthy();
});

test('a time that runs out while the hand-in waits for the line ends the exam, also without an answer', async () => {
  const { exam, question, student } = await begin('thida');
  student.followAccount({ $ref: 'students/thida' });
  const { change } = cloud;
  jest.spyOn(cloud, 'change').mockImplementation(async (place, make) => {
    if (place.$ref === 'students/thida') return change(place, make);
    await change(place, async () => []);
    throw new CloudError('denied');
  });
  await cloud.setLine(false);
  await exam.saveStudentAnswer(question, ['a']);
  void exam.updateExam();
  await until(() => exam.handingIn === 'waiting');
  await exam.updateExam(true);
  await cloud.setLine(true);
  await until(() => !exam.unsentAnswers().length);
  expect(await marker('thida')).toBeNull();
  expect(shownAlerts).toEqual([
    { title: 'Some of your answers could not be saved.', text: 'Please tell your teacher.' },
  ]);
});

test('what was answered without a line does not replace what the student answered later on another device', async () => {
  const { exam, question, next, answerOf } = await begin('visal');
  await cloud.setLine(false);
  await exam.saveStudentAnswer(question, ['a']);
  await exam.saveStudentAnswer(next, ['a']);
  const later = { studentAnswer: ['c'], student_answer_at: new Date(Date.now() + 60_000) };
  await otherDevice.write({ update: { $ref: `${copyPath('visal')}/${question.key}` }, fields: later });
  await cloud.setLine(true);
  await until(() => !exam.unsentAnswers().length);
  expect([await answerOf(question), await answerOf(next)]).toEqual([['c'], ['a']]);
});

test('what waited while the work was handed in on another device stays out of it, and the student gets it back', async () => {
  const { exam, outbox, question, next, answerOf } = await begin('rachana');
  await cloud.setLine(false);
  await exam.saveStudentAnswer(question, ['a']);
  exam.typeStudentAnswer(next, 'My draft');
  await exam.saveTypedAnswers();
  await exam.updateExam();
  await otherDevice.write({ update: { $ref: 'students/rachana' }, fields: { classwork: null } });
  await cloud.setLine(true);
  await until(() => outbox.acts.every(({ state }) => state === 'sent'));
  expect([await answerOf(question), await answerOf(next)]).toEqual([undefined, undefined]);
  expect(shownAlerts).toMatchObject([{ title: expect.stringContaining('not part of it'), text: 'My draft' }]);
  pressAlert('Share');
  expect(handedOver.at(-1)).toBe('My draft');
});

test('a school exam that its site forgot to end keeps nobody from homework', async () => {
  const { exam } = await openExams('nary');
  const schoolExam = { examKey: 'mid', startDate: new Date(0), endDateTime: new Date(1) };
  await put({ 'students/nary': { key: 'nary', schoolExam } });
  expect(await exam.startExam('nary', work)).toEqual({ state: 'started' });
  await put({
    'students/nary': { key: 'nary', schoolExam: { ...schoolExam, endDateTime: new Date(Date.now() + 60_000) } },
  });
  expect(await exam.startExam('nary', { ...work, key: 'next' })).toMatchObject({ state: 'running' });
});
