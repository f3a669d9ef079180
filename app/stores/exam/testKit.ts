import type { ActiveExam, ClassworkAssignment, ExamQuestion, Maybe, QuestionCopy } from '@/foundation/records';
import { EXAM_OBJ } from '@/foundation/tables/examTables';
import { createNavigation, openApp, put, read, year } from '../testKit';

const options = ['a', 'b', 'c', 'd', 'e'].map((key) => ({ key, name: key, isCorrect: key === 'a' }));
const questionsOf = (section: string, count: number): readonly ExamQuestion[] =>
  Array.from({ length: count }, (_, place) => ({ key: `${section}_${place}`, answers: options }));

export const section = (key: string, kind: keyof typeof EXAM_OBJ, page_key: number, count = 3) => ({
  key,
  page_key,
  examType: EXAM_OBJ[kind],
  questions: questionsOf(key, count),
});

/** A work of the class "maths", with these sections. */
export const workOf = (...exams: readonly ReturnType<typeof section>[]): ClassworkAssignment => ({
  key: 'test',
  classKey: 'maths',
  termKey: year.key,
  batchKey: '8a',
  isGroup: false,
  page_key: 1,
  classworkData: { key: 'content', name: 'A test', duration: 45, exams },
});

export const work = workOf(section('choice', 'MCQ', 1), section('essay', 'ESSAY', 2, 1));

/** Makes a student who can start the class's test, or has started it on another device. */
export async function openExams(key: string, isNew = true) {
  if (isNew) await put({ [`students/${key}`]: { key, full_name: key } });
  const { stores } = openApp({ key, full_name: key });
  stores.student.followAccount({ $ref: `students/${key}` });
  return { exam: stores.exam, outbox: stores.outbox, student: stores.student, navigation: createNavigation() };
}

export const copyPath = (student: string) => `school_works/test_${student}/schoolwork_exams`;

/** Makes a student who has begun the test and is at its first question. */
export async function beginExam(key: string) {
  const opened = await openExams(key);
  const { exam, navigation } = opened;
  await exam.startExam(key, work);
  await exam.fetchDataExamType(key, work, navigation);
  const [question, next] = exam.selectedSectionQuestion as [QuestionCopy, QuestionCopy];
  const answerOf = async ({ key: id }: QuestionCopy) => (await read(`${copyPath(key)}/${id}`))?.studentAnswer;
  return { ...opened, question, next, answerOf };
}

/** The marker of the running work on the student's profile. */
export const markerOf = async (key: string) => (await read(`students/${key}`))?.classwork as Maybe<ActiveExam>;
