import APP_CONSTANTS from '@/foundation/appConfig';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import type { ActiveExam, QuestionCopy } from '@/foundation/records';
import { cloud, createDevice, school } from '@/platform/cloud/memory';
import { createNavigation, list, put, read, until } from '../testKit';
import { openIfBegun } from '../answering/begin';
import { beginExam, copyPath, markerOf, openExams, section, work, workOf } from './testKit';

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

test('a start gives the student a copy of their own, and marks that it runs', async () => {
  const { exam, navigation } = await beginExam('dara');
  const copy = (await list(copyPath('dara'))) as { schoolwork_exam_type: { key: number }; answers?: object[] }[];
  expect(copy.map(({ schoolwork_exam_type }) => schoolwork_exam_type.key).sort()).toEqual([1, 2, 2, 3, 3, 3, 3]);
  expect(await markerOf('dara')).toMatchObject({ classworkKey: 'test', duration: 2700, startDate: expect.any(Date) });
  expect(await read('students/dara/student_work/maths/classwork/test')).toMatchObject({
    key: 'test',
    classworkData: null,
  });
  expect(navigation.opened).toEqual(['EXAM_HOMEWORK']);
  expect(exam.dataExamAndType).toMatchObject({ duration: 45, classworkKey: 'test' });
  // Its time runs from here, however late the page comes.
  const { startDate } = exam.dataExamAndType!;
  expect(Math.abs(startDate.getTime() - (await markerOf('dara'))!.startDate!.getTime())).toBeLessThan(2000);
  expect(exam.selectedSectionQuestion.map(({ shuffleArray }) => shuffleArray)).toEqual([0, 1, 2]);
});

test('a remark of the teacher stays with the work: the school refuses one that a student writes', async () => {
  const { exam } = await openExams('remarked');
  await exam.startExam('remarked', { ...work, remark: '' });
  expect(await markerOf('remarked')).toMatchObject({ classworkKey: 'test' });
  expect(await read('students/remarked/student_work/maths/classwork/test')).not.toHaveProperty('remark');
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
  await beginExam('vanna');
  const { exam } = await openExams('vanna', false);
  const other = { ...work, key: 'other' };
  expect(await exam.startExam('vanna', other)).toMatchObject({ state: 'running', exam: { classworkKey: 'test' } });
  await put({ 'students/vanna': { key: 'vanna', classwork: null } });
  expect(await exam.startExam('vanna', work)).toEqual({ state: 'done' });
  expect(await markerOf('vanna')).toBeNull();
});

test.each([
  ['runs there', 'running'],
  ['was handed in there', 'done'],
])(
  'a start that stalls changes nothing in a work that was begun on the phone meanwhile and %s',
  async (_case, state) => {
    const student = `sopheak ${state}`;
    const { exam } = await openExams(student);
    const profile = { $ref: `students/${student}` };
    // As after an earlier work.
    await put({ [profile.$ref]: { key: student, classwork: null } });
    const copy = { $ref: `${profile.$ref}/student_work/maths/classwork/test` };
    const marker = { classworkKey: 'test', startDate: new Date(0) };
    const { change } = cloud;
    jest.spyOn(cloud, 'change').mockImplementationOnce((place, make) =>
      change(place, async (stored) => {
        const writes = await make(stored);
        if (!writes.length) return writes;
        await otherDevice.write({ set: copy, fields: {} }, { update: profile, fields: { classwork: marker } });
        if (state === 'done') await otherDevice.write({ update: profile, fields: { classwork: null } });
        return writes;
      }),
    );
    expect(await exam.startExam(student, work)).toMatchObject({ state });
    expect(await markerOf(student)).toEqual(state === 'done' ? null : marker);
    expect(await list(copyPath(student))).toEqual([]);
  },
);

test('without a line nothing starts, now or later', async () => {
  const { exam } = await openExams('rithy');
  await cloud.setLine(false);
  expect(await exam.startExam('rithy', work)).toEqual({ state: 'offline' });
  await cloud.setLine(true);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(await markerOf('rithy')).toBeUndefined();
  expect(await list(copyPath('rithy'))).toEqual([]);
});

test('a start whose answer was lost opens the exam when the line is back, with the time at which it began', async () => {
  const { exam, student, navigation } = await openExams('sothea');
  cloud.cutBehindWrite();
  expect(await exam.startExam('sothea', work)).toMatchObject({ state: 'unclear' });
  openIfBegun(student.stores, null, navigation);
  expect(shownAlerts).toMatchObject([{ text: expect.stringContaining('It may have begun.') }]);
  await cloud.setLine(true);
  await until(() => navigation.opened.length > 0);
  expect(navigation.opened).toEqual(['EXAM_HOMEWORK']);
  expect(exam.dataExamAndType?.startDate).toEqual((await markerOf('sothea'))?.startDate);
});

test('an exam that runs opens as soon as there is a line, with its start and where the student was', async () => {
  await beginExam('kanika');
  const running = (await markerOf('kanika')) as ActiveExam;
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
  const { exam, navigation } = await beginExam('mony');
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
  const { exam, question, next, answerOf } = await beginExam('sokha');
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
  const { exam, question: picked, next: question, answerOf } = await beginExam('phalla');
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
  exam.typeStudentAnswer(question, 'Three pages');
  await exam.saveStudentAnswer(question, { answer: 'Three pages' });
  const send = jest.spyOn(cloud, 'bring');
  await exam.saveTypedAnswers();
  expect(send).not.toHaveBeenCalled();
});

test('a text is saved again and again while the student writes without a rest', async () => {
  jest.replaceProperty(APP_CONSTANTS as { AUTO_SAVE_DURATION: number }, 'AUTO_SAVE_DURATION', 60);
  const { exam, next: question, answerOf } = await beginExam('socheat');
  const saved = new Set<unknown>();
  let text = '';
  await until(async () => {
    exam.typeStudentAnswer(question, (text += 'a'));
    saved.add(((await answerOf(question)) as { answer: string } | undefined)?.answer);
    return saved.size > 3;
  });
  await exam.saveTypedAnswers();
  expect(await answerOf(question)).toEqual({ answer: text });
});

test('what was answered without a line does not replace what the student answered later on another device', async () => {
  const { exam, question, next, answerOf } = await beginExam('visal');
  const last = exam.selectedSectionQuestion[2]!;
  await exam.saveStudentAnswer(last, ['b']);
  await cloud.setLine(false);
  for (const each of [question, next, last]) await exam.saveStudentAnswer(each, ['a']);
  const answerThere = ({ key }: QuestionCopy, answer: string) => {
    const fields = { studentAnswer: [answer], student_answer_at: new Date(Date.now() + 60_000) };
    return otherDevice.write({ update: { $ref: `${copyPath('visal')}/${key}` }, fields });
  };
  await answerThere(question, 'c');
  // There, the student has picked something else in between.
  await answerThere(last, 'b');
  await cloud.setLine(true);
  await until(() => !exam.unsentAnswers().length);
  expect(await Promise.all([question, next, last].map(answerOf))).toEqual([['c'], ['a'], ['b']]);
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
