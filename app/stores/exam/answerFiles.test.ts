import { when } from 'mobx';
import type { Act, AttachedFile, QuestionCopy } from '@/foundation/records';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { cloud, CloudError, createDevice, school } from '@/platform/cloud/memory';
import { files } from '@/platform/files';
import { put, read, until } from '../testKit';
import type { ExamStore } from '.';
import { copyPath, openExams, work } from './testKit';

beforeEach(() => {
  clearAlerts();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(async () => {
  jest.restoreAllMocks();
  await cloud.setLine(true);
  school.faults = { ...school.faults, failWrites: 0 };
});

const photo = (name: string) => ({ uri: `file:///${name}`, name, type: 'image/jpeg', size: 9 });
const isStored = ({ filename }: AttachedFile) => school.files.has(filename.slice(1));

/** Opens the app of a student who is at a written question. */
async function open(key: string, isNew = true) {
  const { exam, outbox, navigation } = await openExams(key, isNew);
  if (isNew) await exam.startExam(key, work);
  await exam.fetchDataExamType(key, work, navigation);
  const question = exam.questions.find(({ sectionKey }) => sectionKey === 'essay') as QuestionCopy;
  const stored = async () =>
    (await read(`${copyPath(key)}/${question.key}`))?.studentAnswer as
      { readonly answer?: string; readonly answerFiles?: readonly AttachedFile[] } | undefined;
  const filesOf = (answer: unknown) => (answer as Awaited<ReturnType<typeof stored>>)?.answerFiles ?? [];
  const namesOf = (answer: unknown) => filesOf(answer).map(({ name }) => name);
  return {
    exam,
    outbox,
    question,
    stored,
    storedNames: async () => namesOf(await stored()),
    shownNames: () => namesOf(exam.answerOf(question)),
    fileOf: (name: string) => filesOf(exam.answerOf(question)).find((file) => file.name === name) as AttachedFile,
  };
}

test('photos wait for the line, also while the app is closed, and are in the answer once and in their order', async () => {
  const before = await open('sophal');
  await cloud.setLine(false);
  // All within the same millisecond
  const clocks = [Date, performance].map((clock) => jest.spyOn(clock, 'now').mockReturnValue(clock.now()));
  for (const name of ['a.jpg', 'b.jpg', 'c.jpg']) {
    expect(await before.exam.attachFiles(before.question, [photo(name)])).toMatchObject({ isWaiting: true });
  }
  clocks.forEach((clock) => clock.mockRestore());
  expect(before.shownNames()).toEqual(['a.jpg', 'b.jpg', 'c.jpg']);
  expect(await before.outbox.finish()).toContain('Answer: a.jpg');
  before.outbox.watchers.releaseAll();

  await cloud.setLine(true);
  const { upload } = cloud.files;
  // The first one breaks off once, and must not come behind the others for it.
  jest.spyOn(cloud.files, 'upload').mockRejectedValueOnce(new CloudError('offline')).mockImplementation(upload);
  const [first, second] = [await open('sophal', false), await open('sophal', false)];
  await Promise.all([first.outbox.resume(), second.outbox.resume()]);
  expect(first.shownNames()).toEqual(['a.jpg', 'b.jpg', 'c.jpg']);
  await first.outbox.sendAll();
  await until(() => !first.exam.unsentAnswers().length);
  expect(await first.storedNames()).toEqual(['a.jpg', 'b.jpg', 'c.jpg']);
  await second.outbox.sendAll();
  await until(async () => !(await files.list('documents/unsent')).length);
  expect(await second.storedNames()).toEqual(['a.jpg', 'b.jpg', 'c.jpg']);
  expect(shownAlerts).toEqual([]);
});

test('a whole answer names its files, and leaves those of another device in place', async () => {
  const { exam, question, stored, storedNames } = await open('kunthea');
  await exam.saveStudentAnswer(question, { answer: 'Soon', answerFiles: [] });
  expect(await stored()).toEqual({ answer: 'Soon', answerFiles: [] });
  await exam.attachFiles(question, [photo('a.jpg')]);
  const { answerFiles } = exam.storedAnswer(question).answer as { answerFiles: readonly AttachedFile[] };
  const path = `${copyPath('kunthea')}/${question.key}`;
  const copy = await read(path);
  await cloud.setLine(false);
  expect(await exam.saveStudentAnswer(question, { answer: 'Done', answerFiles })).toMatchObject({ isWaiting: true });
  const later = { answer: 'Soon', answerFiles: [...answerFiles, { ...answerFiles[0], key: 'b', name: 'b.jpg' }] };
  await put({ [path]: { ...copy, studentAnswer: later } }, createDevice(school));
  await cloud.setLine(true);
  await until(() => !exam.unsentAnswers().length);
  expect(await storedNames()).toEqual(['a.jpg', 'b.jpg']);
});

test('a photo whose answer was lost is there once, and words do not wait for it', async () => {
  const { exam, question, stored, outbox } = await open('nita');
  cloud.cutBehindWrite();
  expect(await exam.attachFiles(question, [photo('a.jpg')])).toMatchObject({ isWaiting: true });
  await cloud.setLine(true);
  await until(() => !outbox.acts.length);
  expect(await stored()).toMatchObject({ answer: null, answerFiles: [{ name: 'a.jpg' }] });

  jest.spyOn(cloud.files, 'upload').mockReturnValue(new Promise(() => {}));
  void exam.attachFiles(question, [photo('b.jpg')]);
  exam.typeStudentAnswer(question, 'One');
  await exam.saveTypedAnswers();
  expect(await stored()).toMatchObject({ answer: 'One', answerFiles: [{ name: 'a.jpg' }] });
  expect(exam.answerOf(question)).toMatchObject({ answer: 'One', answerFiles: [{ name: 'a.jpg' }, { name: 'b.jpg' }] });
});

test('a photo that the school refuses is named and given up, also after a wait', async () => {
  const { exam, question, storedNames, shownNames, outbox } = await open('vuthy');
  await cloud.setLine(false);
  await exam.attachFiles(question, [photo('a.jpg'), photo('b.jpg')]);
  const { upload } = cloud.files;
  jest.spyOn(cloud.files, 'upload').mockRejectedValueOnce(new CloudError('denied')).mockImplementation(upload);
  await cloud.setLine(true);
  await until(() => !outbox.acts.length);
  expect(shownAlerts).toEqual([{ title: 'Not sent: a.jpg', text: 'Please attach it again.' }]);
  expect([await storedNames(), shownNames()]).toEqual([['b.jpg'], ['b.jpg']]);
});

test('a file is taken out of an answer: one that waits, and one that is stored', async () => {
  const { exam, question, storedNames, shownNames, fileOf, outbox } = await open('kanha');
  await exam.attachFiles(question, [photo('a.jpg'), photo('b.jpg')]);
  await until(() => !outbox.acts.length);
  const first = fileOf('a.jpg');
  await cloud.setLine(false);
  await exam.attachFiles(question, [photo('c.jpg'), photo('d.jpg')]);
  expect(await exam.removeAnswerFile(question, fileOf('c.jpg'))).toMatchObject({ unchanged: true });
  expect(await exam.removeAnswerFile(question, first)).toMatchObject({ isWaiting: true });
  expect(shownNames()).toEqual(['b.jpg', 'd.jpg']);
  expect(isStored(first)).toBe(true);
  await cloud.setLine(true);
  await until(() => !isStored(first));
  expect(await storedNames()).toEqual(['b.jpg', 'd.jpg']);
});

/** Holds the next call of something at its start or its end. */
function createGate() {
  let open = () => {};
  const opened = new Promise<void>((resolve) => (open = resolve));
  const pass = jest.fn(() => opened);
  return { pass, open, reached: () => until(() => pass.mock.calls.length > 0) };
}

/** Holds back what pages that are opened after this hear of changes. */
function createNews() {
  const { watchQuery } = cloud;
  const { pass, open } = createGate();
  let isHeld = false;
  jest.spyOn(cloud, 'watchQuery').mockImplementation((query, tell, fail) => {
    const tellLate: typeof tell = (found) => void pass().then(() => tell(found));
    return watchQuery(query, (found) => (isHeld ? tellLate : tell)(found), fail);
  });
  return { hold: () => void (isHeld = true), open };
}

const isSent = ({ state }: Act) => state === 'sent';

test.each([
  ['uploads it', 'upload', 'upload'],
  ['brings it into the answer', 'bring', 'bring'],
  ['brings it into the answer, and was seen uploading it', 'upload', 'bring'],
  ['has just brought it, and was seen uploading it', 'upload', 'sent'],
] as const)('a photo that is taken out while another tab %s stays out', async (how, seenAt, removedAt) => {
  const [uploaded, written] = [createGate(), createGate()];
  const first = await open(`chhay ${how}`);
  const news = createNews();
  const second = await open(`chhay ${how}`, false);
  const { bring, files: storedFiles } = cloud;
  const { upload } = storedFiles;
  jest.spyOn(storedFiles, 'upload').mockImplementationOnce(async (...file) => {
    await uploaded.pass();
    return upload(...file);
  });
  jest.spyOn(cloud, 'bring').mockImplementationOnce((place, make) =>
    bring(place, async (stored) => {
      const writes = await make(stored);
      await written.pass();
      return writes;
    }),
  );
  const reach = {
    upload: uploaded.reached,
    bring() {
      uploaded.open();
      return written.reached();
    },
    sent() {
      news.hold();
      uploaded.open();
      written.open();
      return when(() => second.outbox.acts.some(isSent));
    },
  };
  const attaching = first.exam.attachFiles(first.question, [photo('a.jpg'), photo('b.jpg')]);
  await reach[seenAt]();
  void second.outbox.resume();
  await until(() => second.shownNames().length === 2);
  await reach[removedAt]();
  const removing = second.exam.removeAnswerFile(second.question, second.fileOf('a.jpg'));
  await until(() => second.shownNames().length === 1);
  [uploaded, written, news].forEach((gate) => gate.open());
  await Promise.all([attaching, removing]);
  await until(() => !first.outbox.acts.length && !second.outbox.acts.length);
  expect(await first.storedNames()).toEqual(['b.jpg']);
  expect([first.shownNames(), second.shownNames()]).toEqual([['b.jpg'], ['b.jpg']]);
});

test('a photo that waited here and was sent by another tab can be taken out at once', async () => {
  const news = createNews();
  const { exam, question, outbox, fileOf, shownNames, storedNames } = await open('rachana');
  await cloud.setLine(false);
  await exam.attachFiles(question, [photo('a.jpg')]);
  outbox.watchers.releaseAll();
  await cloud.setLine(true);
  const other = await open('rachana', false);
  news.hold();
  await other.outbox.resume();
  void outbox.sendAll();
  await when(() => outbox.acts.some(isSent));
  const removing = exam.removeAnswerFile(question, fileOf('a.jpg'));
  expect(shownNames()).toEqual([]);
  news.open();
  await removing;
  await until(() => !outbox.acts.length);
  expect([await storedNames(), shownNames()]).toEqual([[], []]);
});

const runOut = (exam: ExamStore) => {
  exam.dataExamAndType = { ...exam.dataExamAndType!, startDate: new Date(Date.now() - 46 * 60_000) };
};

test.each([
  ['ran out of time', runOut],
  ['was handed in', (exam: ExamStore) => exam.updateExam()],
  ['was handed in on another device', (exam: ExamStore) => exam.forgetOpening()],
])('a picker that is still open when the work %s adds nothing', async (how, end) => {
  const { exam, question, storedNames } = await open(`thyda ${how}`);
  await end(exam);
  await exam.attachFiles(question, [photo('late.jpg')]);
  expect(shownAlerts).toEqual([expect.objectContaining({ title: expect.stringContaining('not part of it') })]);
  expect(await storedNames()).toEqual([]);
});

test('photos that were chosen in time are in the answer, however long it takes to make them smaller', async () => {
  const { exam, question, storedNames } = await open('thyda');
  exam.uploadStatus(true);
  runOut(exam);
  await exam.attachFiles(question, [photo('a.jpg')]);
  expect(await storedNames()).toEqual(['a.jpg']);
});

test('a refused removal is given up, and nothing else with it', async () => {
  const { exam, question, fileOf, stored, outbox } = await open('chenda');
  await exam.attachFiles(question, [photo('a.jpg')]);
  await until(() => !outbox.acts.length);
  const file = fileOf('a.jpg');
  school.faults = { ...school.faults, failWrites: 1 };
  expect(await exam.removeAnswerFile(question, file)).toMatchObject({ sent: false });
  expect(exam.unsentAnswers()).toEqual([]);
  expect(isStored(file)).toBe(true);
  expect(await stored()).toMatchObject({ answerFiles: [file] });
});
