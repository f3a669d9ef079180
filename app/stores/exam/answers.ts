import APP_CONSTANTS from '@/foundation/appConfig';
import type { AttachedFile, Fields, Maybe, QuestionCopy, SendResult } from '@/foundation/records';
import { logFailure } from '@/foundation/log';
import { examQuestionRef } from '@/foundation/refs/examRefs';
import { strings } from '@/foundation/translator';
import { cloud, type Source } from '@/platform/cloud';
import { SERVER_TIME } from '@/platform/cloud/values';
import { schoolTime } from '@/services/presence';
import { loading } from '../base/actions';
import {
  type AnswerAct,
  giveAnswer,
  type Given,
  isOutdated,
  sendAllAnswers,
  tryAnswersAgain,
  unsentAnswers,
} from './givenAnswers';
import type { Kind } from '../outbox/kind';
import type { ExamStore } from './ExamStore';

const fieldsOf = ({ answer, isText }: Given): Fields => ({
  [isText ? 'studentAnswer.answer' : 'studentAnswer']: answer,
  student_answer_at: SERVER_TIME,
});

export const examAnswer: Kind<Given<QuestionCopy>> = {
  name: 'answer',
  isToldInPage: true,
  title: () => '',
  refusal: () => [strings('answer'), strings('answersNotSaved')],
  async writes({ what }, isFirst) {
    const { question } = what;
    const stored = isFirst ? null : (await cloud.get(question, 'server')).fields?.student_answer_at;
    return isOutdated(what, stored) ? [] : [{ update: question, fields: fieldsOf(what) }];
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

/** The stored answer, with the changes that are not sent yet. */
const withUnsent = (stored: unknown, { answer, isText }: Given) =>
  isText ? { ...(stored as Maybe<object>), answer } : answer;

export const answers = {
  /** Answers that the school does not have yet: see `unsentAnswers`. */
  unsentAnswers(this: ExamStore, place?: string): readonly AnswerAct[] {
    return unsentAnswers(this.stores.outbox, 'examAnswer', place);
  },

  /**
   * Sends an answer in place of the former one. If that fails, it stays on the device, is sent with the next one, and
   * `fetchStudentAnswer` still finds it.
   */
  saveStudentAnswer(this: ExamStore, question: QuestionCopy, answer: unknown, isText = false): Promise<SendResult> {
    const place = examQuestionRef(question);
    const former = this.unsentAnswers(place.$ref);
    const last = former.at(-1)?.what;
    // The former answer is replaced as a whole, so its files that are not sent yet have to go along with the new text.
    const whole =
      isText && last && !last.isText ? { answer: { ...(last.answer as object), answer } } : { answer, isText };
    const given = { question: place, answeredAt: schoolTime(), removed: removedIn(former), ...whole };
    return loading(this, 'process', () => giveAnswer(this.stores.outbox, 'examAnswer', given));
  },

  /** Reads the question, with the latest answer even if the school does not have it yet. */
  async fetchStudentAnswer(
    this: ExamStore,
    question: QuestionCopy,
    source?: Source,
  ): Promise<Pick<QuestionCopy, 'studentAnswer'> | null> {
    const place = examQuestionRef(question);
    // Remembered before the read: an answer that arrives in between is no longer unsent, but may be missing in what was
    // read.
    const before = this.unsentAnswers(place.$ref);
    const { fields } = await cloud.get(place, source);
    const typed = this.typed.get(place.$ref);
    const unsent = [...before, ...this.unsentAnswers(place.$ref)].at(-1);
    if (!typed && !unsent) return fields;
    const sent = unsent ? withUnsent(fields?.studentAnswer, unsent.what) : fields?.studentAnswer;
    return { ...fields, studentAnswer: typed ? { ...(sent as Maybe<object>), answer: typed.text } : sent };
  },

  /** Remembers the text of a written answer and saves it after a pause in typing. */
  typeStudentAnswer(this: ExamStore, question: QuestionCopy, text: string) {
    const place = examQuestionRef(question).$ref;
    clearTimeout(this.typed.get(place)?.pause);
    const pause = setTimeout(() => void this.saveTypedAnswers(place), APP_CONSTANTS.AUTO_SAVE_DURATION);
    this.typed = new Map([...this.typed, [place, { question, text, pause }]]);
  },

  /** Saves typed texts without waiting for the pause: those of the given questions, or all. */
  async saveTypedAnswers(this: ExamStore, ...places: readonly string[]) {
    const isDue = (place: string) => !places.length || places.includes(place);
    const due = [...this.typed].flatMap(([place, typed]) => (isDue(place) ? typed : []));
    this.typed = new Map([...this.typed].filter(([place]) => !isDue(place)));
    await Promise.all(
      due.map(({ question, text, pause }) => {
        clearTimeout(pause);
        return this.saveStudentAnswer(question, text, true);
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
