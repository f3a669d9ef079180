import type { Act, Maybe, QuestionCopy, SendResult } from '@/foundation/records';
import { examQuestionRef } from '@/foundation/refs/examRefs';
import type { PickedFile } from '@/platform/pickers';
import { loading } from '../base/actions';
import type { Kind } from '../outbox/kind';
import type { ExamStore } from './ExamStore';
import {
  answerToSend,
  giveAnswer,
  type Given,
  givenAnswers,
  shownAnswer,
  type StoredAnswer,
  tryAnswersAgain,
  unsentAnswers,
} from '../answering/givenAnswers';
import type { GivenFiles } from '../answering/givenFiles';
import { layAnswer } from '../answering/layAnswer';
import { saveSoon } from '../answering/saveSoon';

const storedIn = (question: Maybe<Partial<QuestionCopy>>): StoredAnswer => ({
  answer: question?.studentAnswer,
  at: question?.student_answer_at,
});

/** How answers and their files are sent. */
export const examGiven: Kind<Given<QuestionCopy> | GivenFiles<QuestionCopy>, PickedFile, QuestionCopy> = {
  ...givenAnswers,
  isPageOpen: ({ student }) => !!student.account.classwork?.startDate,
  changes: ({ what }) => what.question,
  async writes(act, isFirst, stored) {
    const sent = await answerToSend(storedIn(stored), act, isFirst);
    if (!sent) return [];
    // An answer with files is stored with its text, even if there is none.
    const studentAnswer = 'removed' in act.what ? { answer: null, ...(sent.answer as object) } : sent.answer;
    return [{ update: act.what.question, fields: { studentAnswer, student_answer_at: sent.at } }];
  },
};

export const examAnswer: Kind<Given<QuestionCopy>, PickedFile, QuestionCopy> = examGiven;

/** How many options can be picked at once. */
const roomIn = ({ answers }: QuestionCopy) => Math.max(1, (answers ?? []).filter(({ isCorrect }) => isCorrect).length);

export const answers = {
  /** Answers and files that the school does not have yet. */
  unsentAnswers(this: ExamStore): readonly Act[] {
    return unsentAnswers(this.stores.outbox, 'examAnswer');
  },

  /** What the school has, as far as this device knows. */
  storedAnswer(this: ExamStore, question: QuestionCopy): StoredAnswer {
    return storedIn(this.answered.get(question.key) ?? question);
  },

  /** The student's answer: that of the school, which may come from another device, with what was changed here since. */
  answerOf(this: ExamStore, question: QuestionCopy): unknown {
    const place = examQuestionRef(question).$ref;
    const answer = shownAnswer(this.stores.outbox, 'examAnswer', place, this.storedAnswer(question));
    const typed = this.typed.get(place);
    return typed ? layAnswer(answer, typed, true) : answer;
  },

  /**
   * Sends an answer in place of the one that is shown, with what is typed. If that fails, it stays on the device and is
   * sent with the next one. What was changed on another device meanwhile stays.
   */
  saveStudentAnswer(this: ExamStore, question: QuestionCopy, answer: unknown): Promise<SendResult> {
    const given = { question: examQuestionRef(question), answer, room: roomIn(question) };
    const place = given.question.$ref;
    // Otherwise the text would be saved once more later, and stand beside one that was written elsewhere since.
    clearTimeout(this.typed.get(place)?.saving.timer);
    this.typed = new Map([...this.typed].filter(([other]) => other !== place));
    return loading(this, 'process', () =>
      giveAnswer(this.stores.outbox, 'examAnswer', given, this.storedAnswer(question)),
    );
  },

  /** Remembers the text of a written answer, and saves it soon, also while the student goes on writing. */
  typeStudentAnswer(this: ExamStore, question: QuestionCopy, text: string) {
    const place = examQuestionRef(question).$ref;
    const saving = saveSoon(() => void this.saveTypedAnswers(place), this.typed.get(place)?.saving);
    const before = [shownAnswer(this.stores.outbox, 'examAnswer', place, this.storedAnswer(question))];
    this.typed = new Map([...this.typed, [place, { question, now: { answer: text }, before, saving }]]);
  },

  /** Saves typed texts at once: those of the given questions, or all. */
  async saveTypedAnswers(this: ExamStore, ...places: readonly string[]) {
    const due = [...this.typed].filter(([place]) => !places.length || places.includes(place));
    await Promise.all(
      due.map(([, { question }]) => {
        const { answer } = this.answerOf(question) as { readonly answer: string };
        return this.saveStudentAnswer(question, { answer });
      }),
    );
  },

  /** For the button that tries again. */
  async trySendingAnswers(this: ExamStore) {
    await tryAnswersAgain(this.stores.outbox, 'examAnswer');
  },
};
