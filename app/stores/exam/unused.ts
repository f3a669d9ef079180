// No page uses this.
import type { QuestionCopy } from '@/foundation/records';
import { examQuestionRef } from '@/foundation/refs/examRefs';
import { cloud } from '@/platform/cloud';

/** Reads a question as the school has it, with the student's answer. Pages show `answerOf`. */
export const fetchStudentAnswer = async (question: QuestionCopy): Promise<QuestionCopy | null> =>
  (await cloud.get(examQuestionRef(question))).fields;
