import { compareStructural } from 'mobx';
import APP_CONSTANTS from '@/foundation/appConfig';
import { logFailure } from '@/foundation/log';
import type { AttachedFile, Maybe, Picked, QuestionCopy, SendResult } from '@/foundation/records';
import { examQuestionRef } from '@/foundation/refs/examRefs';
import { strings } from '@/foundation/translator';
import { cloud } from '@/platform/cloud';
import { loading } from '../base/actions';
import type { Kind } from '../outbox/kind';
import type { ExamStore } from './ExamStore';
import {
  type AnswerAct,
  answerToSend,
  giveAnswer,
  type Given,
  sendAllAnswers,
  shownAnswer,
  type StoredAnswer,
  tryAnswersAgain,
  unsentAnswers,
} from './givenAnswers';
import { layAnswer } from './layAnswer';

const storedIn = (question: Maybe<Partial<QuestionCopy>>): StoredAnswer => ({
  answer: question?.studentAnswer,
  at: question?.student_answer_at,
});

export const examAnswer: Kind<Given<QuestionCopy>, Picked, QuestionCopy> = {
  name: 'answer',
  isToldInPage: true,
  isPageOpen: ({ student }) => !!student.account.classwork?.startDate,
  title: () => '',
  refusal: () => [strings('answer'), strings('answersNotSaved')],
  changes: ({ what }) => what.question,
  async writes(act, isFirst, stored) {
    const { answer, at } = answerToSend(storedIn(stored), act, isFirst);
    if (compareStructural(answer, stored?.studentAnswer)) return [];
    return [{ update: act.what.question, fields: { studentAnswer: answer, student_answer_at: at } }];
  },
  show: ({ what }) => deleteRemoved(what),
};

/** Deletes removed files only after the school has the answer without them: until then it may still refuse it. */
async function deleteRemoved({ question, removed = [] }: Given<QuestionCopy>): Promise<boolean> {
  if (!removed.length) return true;
  const { studentAnswer } = (await cloud.get(question, 'server')).fields ?? {};
  const { answerFiles } = (studentAnswer ?? {}) as { readonly answerFiles?: readonly AttachedFile[] };
  const unused = removed.filter((name) => !answerFiles?.some(({ filename }) => filename === name));
  await Promise.all(unused.map(cloud.files.deleteFile)).catch((error) => logFailure('answer file', error));
  return true;
}

/** Files that were taken out of these answers. They are deleted after the last answer is sent. */
export const removedIn = (acts: readonly AnswerAct[]) => acts.flatMap(({ what }) => what.removed ?? []);

/** How many options can be picked at once. */
const roomIn = ({ answers }: QuestionCopy) => Math.max(1, (answers ?? []).filter(({ isCorrect }) => isCorrect).length);

export const answers = {
  /** Answers that the school does not have yet: see `unsentAnswers`. */
  unsentAnswers(this: ExamStore, place?: string): readonly AnswerAct[] {
    return unsentAnswers(this.stores.outbox, 'examAnswer', place);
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
   * Sends an answer in place of the one that is shown. If that fails, it stays on the device and is sent with the next
   * one. What was changed on another device meanwhile stays.
   */
  saveStudentAnswer(this: ExamStore, question: QuestionCopy, answer: unknown): Promise<SendResult> {
    const place = examQuestionRef(question);
    const removed = removedIn(this.unsentAnswers(place.$ref));
    const given = { question: place, answer, room: roomIn(question), removed };
    return loading(this, 'process', () =>
      giveAnswer(this.stores.outbox, 'examAnswer', given, this.storedAnswer(question)),
    );
  },

  /** Remembers the text of a written answer and saves it after a pause in typing. */
  typeStudentAnswer(this: ExamStore, question: QuestionCopy, text: string) {
    const place = examQuestionRef(question).$ref;
    clearTimeout(this.typed.get(place)?.pause);
    const pause = setTimeout(() => void this.saveTypedAnswers(place), APP_CONSTANTS.AUTO_SAVE_DURATION);
    const before = [shownAnswer(this.stores.outbox, 'examAnswer', place, this.storedAnswer(question))];
    this.typed = new Map([...this.typed, [place, { question, now: { answer: text }, before, pause }]]);
  },

  /** Saves typed texts without waiting for the pause: those of the given questions, or all. */
  async saveTypedAnswers(this: ExamStore, ...places: readonly string[]) {
    const due = [...this.typed].filter(([place]) => !places.length || places.includes(place));
    await Promise.all(
      due.map(([place, { question, pause }]) => {
        clearTimeout(pause);
        const saving = this.saveStudentAnswer(question, this.answerOf(question));
        this.typed = new Map([...this.typed].filter(([other]) => other !== place));
        return saving;
      }),
    );
  },

  /** For the button that tries again. */
  async trySendingAnswers(this: ExamStore) {
    await tryAnswersAgain(this.stores.outbox, 'examAnswer');
  },

  /** Called before a work is handed in: see `sendAllAnswers`. */
  async sendAnswers(this: ExamStore): Promise<boolean> {
    await this.saveTypedAnswers();
    return sendAllAnswers(this.stores.outbox, 'examAnswer');
  },
};
