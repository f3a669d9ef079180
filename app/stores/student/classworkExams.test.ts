import type { ClassworkAssignment } from '@/foundation/records';
import { cloud, CloudError } from '@/platform/cloud';
import { classPath, createNavigation, openApp, put, read, schoolClass, until, year } from '../testKit';
import {
  fetchProfileClasswork,
  fetchSelectedClasswork,
  startExam,
  studentSubmitAnswer,
  submitAnswer,
  updateExam,
} from './unused';

const work: ClassworkAssignment = {
  key: 'test',
  classKey: 'math',
  termKey: year.key,
  isGroup: false,
  page_key: 1,
  classworkData: { key: 'content', duration: 40 },
};
const copyPath = (name: string) => `students/${name}/student_work/math/classwork/test`;
const book = { key: 'subject', book: { key: 'book' } };
const batchPath = 'institute_training_level_batch/8a';
const noted = { key: 'test', grade: 7 };
const row = (name: string) => ({ key: 'row', student: { key: name }, grading: [{ key: 'other' }, noted] });

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());
afterEach(() => jest.restoreAllMocks());

test.each([
  ['nobody', 'nothing', {}, undefined, null, null],
  ['dara', 'work without a grade', { [copyPath('dara')]: { key: 'test', grade: 0 } }, undefined, { key: 'test' }, null],
  ['bopha', 'graded work', { [copyPath('bopha')]: { key: 'test', grade: 9 } }, undefined, { key: 'test' }, 9],
  ['vanna', 'a note in the class', { [`${classPath('math')}/students/1`]: row('vanna') }, undefined, null, noted],
  ['rithy', 'a note in the batch', { [`${batchPath}/students/1`]: row('rithy') }, book, null, noted],
])('%s has %s', async (key, _what, documents, schedule_subject, copy, grade) => {
  await put(documents);
  const student = openApp({ key });
  student.selectedClass = schoolClass('math', { batchKey: '8a', schedule_subject });
  const done = jest.fn();
  await student.fetchStudentExamGrade(work, done);
  expect(done).toHaveBeenCalledWith(copy && expect.objectContaining(copy), grade);
});

test('a work that could not be looked up does not count as untouched', async () => {
  jest.spyOn(cloud, 'get').mockRejectedValue(new CloudError('offline'));
  const done = jest.fn();
  await expect(openApp({ key: 'dara' }).fetchStudentExamGrade(work, done)).rejects.toThrow('offline');
  expect(done).not.toHaveBeenCalled();
});

test('an exam runs until its marker is cleared', async () => {
  await put({ 'students/examinee': { key: 'examinee', classwork: null } });
  const student = openApp({ key: 'examinee' });
  const listed = { ...work, id: 'test' };
  await startExam(student, listed, () => {});
  expect(await read(copyPath('examinee'))).toEqual(work);
  expect(await fetchProfileClasswork(student)).toMatchObject({
    classworkKey: 'test',
    duration: 2400,
    startDate: expect.any(Date),
    urlExam: `app/exam/${year.key}/math/test`,
  });

  const navigation = createNavigation();
  student.fetchStudentExamGradeSnapshot('test', navigation);
  await read('students/examinee');
  expect(navigation.opened).toEqual([]);
  await put({ 'students/examinee': { key: 'examinee', classwork: null } });
  await until(() => navigation.opened.length > 0);
  expect(navigation.opened).toEqual(['EXAM_HOMEWORK_TEST_RESULT']);

  const own = createNavigation();
  await updateExam(student, own);
  expect(own.opened).toEqual(['EXAM_HOMEWORK_TEST_RESULT']);
  expect(student.process).toBe(false);
});

test('two quick answers are both kept', async () => {
  const choice = { key: 'choice', examType: { key: 1 }, questions: [{ key: '1' }, { key: '2' }] };
  await put({ [copyPath('quick')]: { ...work, classworkData: { key: 'content', exams: [choice] } } });
  const student = openApp({ key: 'quick' });
  fetchSelectedClasswork(student, work);
  const answer = (key: string) => studentSubmitAnswer(student, 'quick', choice, { key }, key, null, () => {});
  await Promise.all([answer('1'), answer('2')]);
  expect(await read(copyPath('quick'))).toMatchObject({
    classworkData: { exams: [{ questions: [{ selectedAnswer: '1' }, { selectedAnswer: '2' }] }] },
  });
  expect(student.process).toBe(false);
});

test('answers are kept in the copy, those of a sentence with each blank', async () => {
  const choice = { key: 'choice', examType: { key: 1 }, questions: [{ key: '1' }, { key: '2' }] };
  const sentence = {
    key: 'sentence',
    examType: { key: 4 },
    questions: [{ key: '3', answers: [{ key: 'a' }, { key: 'b' }] }],
  };
  await put({
    [copyPath('writer')]: { ...work, grade: 5, classworkData: { key: 'content', exams: [choice, sentence] } },
  });
  const student = openApp({ key: 'writer' });
  fetchSelectedClasswork(student, work);
  const done = jest.fn();
  await studentSubmitAnswer(student, 'writer', choice, { key: '2' }, 'B', null, done);
  expect(done).toHaveBeenCalledWith(true, [
    { key: '1' },
    { key: '2', selectedAnswer: 'B', updatedAt: expect.any(Date) },
  ]);
  await studentSubmitAnswer(student, 'writer', sentence, { key: '3' }, 'runs', { key: 'b' }, done);
  expect(await read(copyPath('writer'))).toMatchObject({
    grade: 5,
    classworkData: {
      exams: [
        { questions: [{ key: '1' }, { selectedAnswer: 'B' }] },
        { questions: [{ key: '3', answers: [{ key: 'a' }, { key: 'b', selectedAnswer: 'runs' }] }] },
      ],
    },
  });
  await studentSubmitAnswer(student, 'nobody', choice, { key: '2' }, 'B', null, done);
  expect(done).toHaveBeenLastCalledWith(true, null);
  expect(student.process).toBe(false);

  await submitAnswer(student, work, [{ key: '9' }], done);
  expect(await read(copyPath('writer'))).toMatchObject({ classworkData: { duration: 40, questions: [{ key: '9' }] } });
});
