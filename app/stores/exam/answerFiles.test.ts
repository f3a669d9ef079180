import type { AttachedFile, QuestionCopy } from '@/foundation/records';
import { cloud, CloudError, school } from '@/platform/cloud/memory';
import { read, until } from '../testKit';
import { copyPath, openExams, work } from './testKit';

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(async () => {
  jest.restoreAllMocks();
  await cloud.setLine(true);
});

const photo = (name: string) => ({ uri: `file:///${name}`, name, type: 'image/jpeg', size: 9 });
const isStored = ({ filename }: AttachedFile) => school.files.has(filename.slice(1));

/** Makes a student who has attached two photos to a written answer. */
async function attach(key: string) {
  const { exam, outbox, navigation } = await openExams(key);
  await exam.startExam(key, work);
  await exam.fetchDataExamType(key, work, navigation);
  const question = exam.questions.find(({ sectionKey }) => sectionKey === 'essay') as QuestionCopy;
  const { files } = await exam.uploadExamFiles([photo('a.jpg'), photo('b.jpg')]);
  const [first, second] = files;
  if (!first || !second) throw new Error('not stored');
  await exam.saveStudentAnswer(question, { answer: 'One', answerFiles: files });
  const answer = async () => (await read(`${copyPath(key)}/${question.key}`))?.studentAnswer;
  const without = { answer: 'One', answerFiles: [second] };
  return { exam, outbox, question, first, second, without, answer };
}

test('a file is taken out of an answer, also one that was attached without a line', async () => {
  const { exam, question, first, second, without, answer } = await attach('sophal');
  expect(await exam.removeAnswerFile(question, without, first)).toMatchObject({ sent: true });
  expect(await answer()).toEqual(without);
  await until(() => !isStored(first));

  const [third] = (await exam.uploadExamFiles([photo('c.jpg')])).files;
  await cloud.setLine(false);
  const more = { answer: 'One', answerFiles: [second, third] };
  await exam.saveStudentAnswer(question, more);
  expect(exam.answerOf(question)).toEqual(more);
  expect(await exam.removeAnswerFile(question, without, third!)).toMatchObject({ isWaiting: true });
  expect(exam.answerOf(question)).toEqual(without);
  await cloud.setLine(true);
  await until(() => !isStored(third!));
  expect(await answer()).toEqual(without);
});

test('a file that is taken out of an answer goes once the school has the answer without it', async () => {
  const { exam, question, first, second, without, answer } = await attach('nita');
  expect([first, second].map(isStored)).toEqual([true, true]);
  await cloud.setLine(false);
  expect(await exam.removeAnswerFile(question, without, first)).toMatchObject({ isWaiting: true });
  expect(isStored(first)).toBe(true);
  // This answer replaces the one before, so it has to take over the removal.
  void exam.saveStudentAnswer(question, { ...without, answer: 'Two' });
  await cloud.setLine(true);
  await until(() => !isStored(first));
  expect(await answer()).toEqual({ ...without, answer: 'Two' });
  expect(isStored(second)).toBe(true);
});

test('a refused removal is given up, and nothing else with it', async () => {
  const { exam, question, first, second, without, answer } = await attach('vuthy');
  exam.typeStudentAnswer(question, 'Three');
  const { change } = cloud;
  jest.spyOn(cloud, 'change').mockImplementationOnce(change).mockRejectedValueOnce(new CloudError('denied'));
  expect(await exam.removeAnswerFile(question, without, first)).toMatchObject({ sent: false });
  expect(exam.unsentAnswers()).toEqual([]);
  expect([isStored(first), isStored(second)]).toEqual([true, true]);
  expect(await answer()).toEqual({ answer: 'Three', answerFiles: [first, second] });
});
