import APP_CONSTANTS from '@/foundation/appConfig';
import type { AttachedFile, Fields, Maybe, QuestionCopy, SendResult } from '@/foundation/records';
import { logFailure } from '@/foundation/log';
import { examQuestionRef } from '@/foundation/refs/examRefs';
import { strings } from '@/foundation/translator';
import { cloud, type Source } from '@/platform/cloud';
import { SERVER_TIME } from '@/platform/cloud/values';
import { schoolTime } from '@/services/presence';
import { loading } from '../actions';
import {
  type AnswerAct,
  giveAnswer,
  type Given,
  isOutdated,
  sendAllAnswers,
  tryAnswersAgain,
  unsentAnswers,
} from '../givenAnswers';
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

/** Only once the school has the answer without them: until then it may still refuse it. */
async function deleteRemoved({ question, removed = [] }: Given<QuestionCopy>): Promise<boolean> {
  if (!removed.length) return true;
  const { studentAnswer } = (await cloud.get(question, 'server')).fields ?? {};
  const { answerFiles } = (studentAnswer ?? {}) as { readonly answerFiles?: readonly AttachedFile[] };
  const unused = removed.filter((name) => !answerFiles?.some(({ filename }) => filename === name));
  await Promise.all(unused.map(cloud.files.deleteFile)).catch((error) => logFailure('answer file', error));
  return true;
}

/** The files go only with the last of these. */
export const removedIn = (acts: readonly AnswerAct[]) => acts.flatMap(({ what }) => what.removed ?? []);

/** The answer as it will be when the unsent one has arrived. */
const withUnsent = (stored: unknown, { answer, isText }: Given) =>
  isText ? { ...(stored as Maybe<object>), answer } : answer;

export const answers = {
  /** What the school does not have yet: see `unsentAnswers`. */
  unsentAnswers(this: ExamStore, place?: string): readonly AnswerAct[] {
    return unsentAnswers(this.stores.outbox, 'examAnswer', place);
  },

  /**
   * Brings an answer to the school, in place of the former one. One that can't be saved stays on the device, where
   * `fetchStudentAnswer` finds it, and goes out with the next.
   */
  saveStudentAnswer(this: ExamStore, question: QuestionCopy, answer: unknown, isText = false): Promise<SendResult> {
    const place = examQuestionRef(question);
    const former = this.unsentAnswers(place.$ref);
    const last = former.at(-1)?.what;
    // Otherwise the files that did not go out with the former answer would be given up.
    const whole =
      isText && last && !last.isText ? { answer: { ...(last.answer as object), answer } } : { answer, isText };
    const given = { question: place, answeredAt: schoolTime(), removed: removedIn(former), ...whole };
    return loading(this, 'process', () => giveAnswer(this.stores.outbox, 'examAnswer', given));
  },

  /** The question as it is stored, with the answer that the school does not have yet. */
  async fetchStudentAnswer(
    this: ExamStore,
    question: QuestionCopy,
    source?: Source,
  ): Promise<Pick<QuestionCopy, 'studentAnswer'> | null> {
    const place = examQuestionRef(question);
    // What arrives while the question is read may be missing in it.
    const before = this.unsentAnswers(place.$ref);
    const { fields } = await cloud.get(place, source);
    const typed = this.typed.get(place.$ref);
    const unsent = [...before, ...this.unsentAnswers(place.$ref)].at(-1);
    if (!typed && !unsent) return fields;
    const sent = unsent ? withUnsent(fields?.studentAnswer, unsent.what) : fields?.studentAnswer;
    return { ...fields, studentAnswer: typed ? { ...(sent as Maybe<object>), answer: typed.text } : sent };
  },

  /** Keeps the text of a written answer, and saves it after a pause. */
  typeStudentAnswer(this: ExamStore, question: QuestionCopy, text: string) {
    const place = examQuestionRef(question).$ref;
    clearTimeout(this.typed.get(place)?.pause);
    const pause = setTimeout(() => void this.saveTypedAnswers(place), APP_CONSTANTS.AUTO_SAVE_DURATION);
    this.typed = new Map([...this.typed, [place, { question, text, pause }]]);
  },

  /** Saves at once what waits for a pause: the text of one question, or of all. */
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

  /** For who asks for it. */
  async trySendingAnswers(this: ExamStore) {
    await tryAnswersAgain(this.stores.outbox, 'examAnswer');
  },

  /** Before a work is handed in: see `sendAllAnswers`. */
  async sendAnswers(this: ExamStore): Promise<boolean> {
    await this.saveTypedAnswers();
    return sendAllAnswers(this.stores.outbox, 'examAnswer');
  },
};
