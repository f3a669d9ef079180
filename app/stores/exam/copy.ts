import { shuffleArray } from '@/foundation/commonUtils';
import type { ActiveExam, ClassworkAssignment, ExamQuestion, Fields, Maybe } from '@/foundation/records';
import { studentClassworkRef } from '@/foundation/refs/classRefs';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { schoolworkExamsRef } from '@/foundation/refs/examRefs';
import { examRules } from '@/foundation/tables/examTables';
import type { Write } from '@/platform/cloud';
import { documentIn, SERVER_TIME } from '@/platform/cloud/values';
import { assignmentOf } from '../student/submissions';

const [CONTENT, SECTION, QUESTION] = [
  { key: 1, name: 'Classwork' },
  { key: 2, name: 'Section' },
  { key: 3, name: 'Question' },
] as const;
export const COPIED = { CONTENT, SECTION, QUESTION };

const inOrder = <Entry>(list: Maybe<readonly Entry[]>, isKept = false) =>
  isKept ? [...(list ?? [])] : shuffleArray(list);

function answersOf({ answers }: ExamQuestion, isKept?: boolean) {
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
    ...inOrder(section.questions, examRules(section).keepsQuestions).map((question, place) =>
      put(question.key, {
        ...question,
        sectionKey: section.key,
        ...links,
        shuffleArray: place,
        shuffleOption: 1 + 99 * Math.random(),
        schoolwork_exam_type: QUESTION,
        ...answersOf(question, examRules(section).keepsAnswers),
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
      fields: { ...assignmentOf(work), classworkData: null },
      merge: true,
    },
    {
      update: documentIn(studentProfileRef(), studentKey),
      fields: { classwork: { ...marker, startDate: SERVER_TIME } },
    },
  ];
}
