// No page uses this. It is an older way to store answers: each in a document of its own, below the work or the exam
// paper.
import { pushToObject } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { ClassworkAssignment, ExamSection, Fields, Keyed, Maybe, SchoolExamPaper } from '@/foundation/records';
import { sampleExam } from '@/foundation/refs/cloudRefs';
import { EXAM_OBJ } from '@/foundation/tables/examTables';
import { cloud, type DocumentRef, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading } from '../base/actions';
import { tryToWrite } from '../base/tryToWrite';
import { copyOf } from '../student/classworkExams';
import type { ExamStore } from './ExamStore';

type Done = (isDone: boolean) => void;

const answersIn = (place: DocumentRef<unknown>) => collectionIn(place, 'student_answers');
const { MCQ, MATCHING, EXPLAIN, WRITING, ESSAY, EXERCISES, PICTURE_DESCRIPTION, TRUE_FALSE, SENTENCE } = EXAM_OBJ;
const records: readonly number[] = [MCQ, MATCHING, EXPLAIN, WRITING, ESSAY, EXERCISES, PICTURE_DESCRIPTION].map(
  ({ key }) => key,
);

/**
 * Where the answer is stored, and its fields. Undefined for kinds of questions that are not stored, and for a sentence
 * without the blank.
 */
function answerTo(section: ExamSection, { key: questionKey }: Keyed, answer: unknown, gap: Maybe<Keyed>) {
  const kind = section.examType?.key ?? 0;
  const record = answer as Fields;
  if (records.includes(kind)) return { key: questionKey, fields: { ...record, questionKey } };
  if (kind === TRUE_FALSE.key) return { key: questionKey, fields: { answer, questionKey } };
  if (kind !== SENTENCE.key || !gap) return null;
  const key = `${questionKey}_${gap.key}`;
  return { key, fields: { ...record, key, questionKey, optionKey: gap.key, answerKey: record.key } };
}

function keep(
  store: ExamStore,
  place: DocumentRef<unknown>,
  [section, question, answer, gap]: Parameters<typeof answerTo>,
  done: Done,
) {
  return loading(store, 'process', async () => {
    const kept = answerTo(section, question, answer, gap);
    if (!kept) return;
    const set = documentIn(answersIn(place), kept.key);
    done(await tryToWrite(`answer ${section.examType?.key}`, { set, fields: kept.fields, merge: true }));
  });
}

async function tell(answers: Query, questionKey: string, done: (answer: Maybe<Fields>) => void) {
  const found = await cloud.get(documentIn(answers, questionKey)).catch((error) => logFailure('answer', error));
  if (found) done(pushToObject(found));
}

export function fetchSelectedClasswork(exam: ExamStore, work: ClassworkAssignment) {
  exam.selectedExam = work;
}

export function studentSubmitAnswer(
  exam: ExamStore,
  work: ClassworkAssignment,
  studentKey: string,
  section: ExamSection,
  question: Keyed,
  answer: unknown,
  gap: Maybe<Keyed>,
  done: Done,
) {
  return keep(exam, copyOf(studentKey, work), [section, question, answer, gap], done);
}

export function fetchSelectedAnswer(
  studentKey: string,
  classKey: string,
  classworkKey: string,
  questionKey: string,
  done: (answer: Maybe<Fields>) => void,
) {
  return tell(answersIn(copyOf(studentKey, { classKey, key: classworkKey })), questionKey, done);
}

export function studentSubmitAnswerExam(
  exam: ExamStore,
  paper: DocumentRef<SchoolExamPaper>,
  section: ExamSection,
  question: Keyed,
  answer: unknown,
  gap: Maybe<Keyed>,
  done: Done,
) {
  return keep(exam, paper, [section, question, answer, gap], done);
}

export function fetchSelectedAnswerExam(
  paper: DocumentRef<SchoolExamPaper>,
  questionKey: string,
  done: (answer: Maybe<Fields>) => void,
) {
  return tell(answersIn(paper), questionKey, done);
}

/** One examination of a lecturer, which is named in the settings. */
export const fetchSampleExam = async () => pushToObject(await cloud.get(sampleExam()));
