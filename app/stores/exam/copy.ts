import { shuffleArray } from '@/foundation/commonUtils';
import type { ActiveExam, ClassworkAssignment, ExamQuestion, ExamSection, Fields, Maybe } from '@/foundation/records';
import { studentClassworkRef } from '@/foundation/refs/classRefs';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { schoolworkExamsRef } from '@/foundation/refs/examRefs';
import { EXAM_OBJ } from '@/foundation/tables/examTables';
import type { Write } from '@/platform/cloud';
import { documentIn, SERVER_TIME } from '@/platform/cloud/values';

const [CONTENT, SECTION, QUESTION] = [
  { key: 1, name: 'Classwork' },
  { key: 2, name: 'Section' },
  { key: 3, name: 'Question' },
] as const;
export const COPIED = { CONTENT, SECTION, QUESTION };

const { SENTENCE, PICTURE_DESCRIPTION, EXPLAIN, WRITING, ESSAY, EXERCISES } = EXAM_OBJ;
const isOf = (kinds: readonly { readonly key: number }[], { examType }: ExamSection) =>
  kinds.some(({ key }) => key === examType?.key);

/** The questions stay in order, since their numbers are those in the picture. */
const keepsQuestions = (section: ExamSection) => isOf([PICTURE_DESCRIPTION], section);
/**
 * The answers stay in order: blanks belong to places in the text, and parts of a written question may build on each
 * other.
 */
const keepsAnswers = (section: ExamSection) => isOf([SENTENCE, EXPLAIN, WRITING, ESSAY, EXERCISES], section);

const inOrder = <Entry>(list: Maybe<readonly Entry[]>, isKept: boolean) =>
  isKept ? [...(list ?? [])] : shuffleArray(list);

function answersOf({ answers }: ExamQuestion, isKept: boolean) {
  if (!Array.isArray(answers)) return {};
  return { answers: inOrder(answers, isKept).map((answer, place) => ({ ...answer, shuffleArray: place })) };
}

/** Makes the student's copy of the work, with questions and answers in a random order. */
function copyOf(studentKey: string, work: ClassworkAssignment): readonly Write[] {
  const content = work.classworkData;
  const copy = schoolworkExamsRef(work.key, studentKey);
  const put = (key: Maybe<string>, fields: Fields): Write => ({ set: documentIn(copy, key), fields, merge: true });
  const links = {
    classworkDataKey: content?.key,
    studentKey,
    termKey: work.termKey,
    scheduleKey: work.classKey,
    batchKey: work.batchKey,
    classworkKey: work.key,
  };
  const sections = (content?.exams ?? []).flatMap((section) => [
    put(section.key, { ...section, ...links, questions: [], schoolwork_exam_type: SECTION }),
    ...inOrder(section.questions, keepsQuestions(section)).map((question, place) =>
      put(question.key, {
        ...question,
        sectionKey: section.key,
        ...links,
        shuffleArray: place,
        shuffleOption: 1 + 99 * Math.random(),
        schoolwork_exam_type: QUESTION,
        ...answersOf(question, keepsAnswers(section)),
      }),
    ),
  ]);
  return [put(content?.key, { ...content, exams: [], schoolwork_exam_type: CONTENT }), ...sections];
}

/**
 * Everything that is written at the start: the student's copy, its entry in their list, and the marker of the running
 * work.
 */
export function startOf(studentKey: string, work: ClassworkAssignment): readonly Write[] {
  const { key, classKey, termKey, classworkData } = work;
  const marker: Omit<ActiveExam, 'startDate'> = {
    termKey,
    classworkKey: key,
    scheduleKey: classKey,
    duration: 60 * (classworkData?.duration ?? 0),
    urlExam: `app/exam/${termKey}/${classKey}/${key}`,
  };
  return [
    ...copyOf(studentKey, work),
    {
      set: documentIn(studentClassworkRef(studentKey, classKey), key),
      fields: { ...work, classworkData: null },
      merge: true,
    },
    {
      update: documentIn(studentProfileRef(), studentKey),
      fields: { classwork: { ...marker, startDate: SERVER_TIME } },
    },
  ];
}
