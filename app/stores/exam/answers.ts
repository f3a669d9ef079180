import APP_CONSTANTS from '@/foundation/appConfig';
import type { Act, AttachedFile, Fields, Maybe, QuestionCopy, SendResult } from '@/foundation/records';
import { logFailure } from '@/foundation/log';
import { examQuestionRef } from '@/foundation/refs/examRefs';
import { strings } from '@/foundation/translator';
import { cloud, CloudError, type DocumentRef, type Source } from '@/platform/cloud';
import { SERVER_TIME } from '@/platform/cloud/values';
import { schoolTime } from '@/services/presence';
import { loading } from '../actions';
import type { Kind } from '../outbox/kind';
import type { ExamStore } from './ExamStore';

/** An answer on its way to the school. */
interface Given {
  readonly question: DocumentRef<QuestionCopy>;
  readonly answer: unknown;
  /** Only the text of a written answer, whose files stay as they are. */
  readonly isText?: boolean;
  /** By the school's clock. */
  readonly answeredAt: Date;
  /** Names of stored files that were taken out of the answer. */
  readonly removed?: readonly string[];
}

/** In this time an earlier try of the same device may still have arrived. */
const SOON = 30_000;

const fieldsOf = ({ answer, isText }: Given): Fields => ({
  [isText ? 'studentAnswer.answer' : 'studentAnswer']: answer,
  student_answer_at: SERVER_TIME,
});

export const examAnswer: Kind<Given> = {
  name: 'answer',
  isToldInPage: true,
  title: () => '',
  refusal: () => [strings('answer'), strings('answersNotSaved')],
  async writes({ what }, isFirst) {
    const { question, answeredAt } = what;
    const stored = isFirst ? null : (await cloud.get(question, 'server')).fields?.student_answer_at;
    // The student may have gone on with the exam on another device.
    if (stored && stored.getTime() > answeredAt.getTime() + SOON) return [];
    return [{ update: question, fields: fieldsOf(what) }];
  },
  show: ({ what }) => deleteRemoved(what),
};

/** Only once the school has the answer without them: until then it may still refuse it. */
async function deleteRemoved({ question, removed = [] }: Given): Promise<boolean> {
  if (!removed.length) return true;
  const { studentAnswer } = (await cloud.get(question, 'server')).fields ?? {};
  const { answerFiles } = (studentAnswer ?? {}) as { readonly answerFiles?: readonly AttachedFile[] };
  const unused = removed.filter((name) => !answerFiles?.some(({ filename }) => filename === name));
  await Promise.all(unused.map(cloud.files.deleteFile)).catch((error) => logFailure('answer file', error));
  return true;
}

type AnswerAct = Act<Given>;

/** The files go only with the last of these. */
export const removedIn = (acts: readonly AnswerAct[]) => acts.flatMap(({ what }) => what.removed ?? []);

/** The answer as it will be when the unsent one has arrived. */
const withUnsent = (stored: unknown, { answer, isText }: Given) =>
  isText ? { ...(stored as Maybe<object>), answer } : answer;

const isOpen = ({ state }: Act) => state !== 'sent';

export const answers = {
  /** What the school does not have yet, the latest answer of each question, or that of the question in one place. */
  unsentAnswers(this: ExamStore, place?: string): readonly AnswerAct[] {
    const { acts } = this.stores.outbox;
    const isOf = (act: Act) => act.kind === 'examAnswer' && (!place || act.place === place);
    return acts.filter(isOf).filter(isOpen) as readonly Act[] as readonly AnswerAct[];
  },

  /**
   * Brings an answer to the school, in place of the former one. One that can't be saved stays on the device, where
   * `fetchStudentAnswer` finds it, and goes out with the next.
   */
  saveStudentAnswer(this: ExamStore, question: QuestionCopy, answer: unknown, isText = false): Promise<SendResult> {
    const { outbox } = this.stores;
    const place = examQuestionRef(question);
    const former = this.unsentAnswers(place.$ref);
    const others = this.unsentAnswers().filter((act) => act.place !== place.$ref && act.state === 'refused');
    const last = former.at(-1)?.what;
    // Otherwise the files that did not go out with the former answer would be given up.
    const whole =
      isText && last && !last.isText ? { answer: { ...(last.answer as object), answer } } : { answer, isText };
    return loading(this, 'process', async () => {
      const sending = outbox.send('examAnswer', place.$ref, {
        what: { question: place, answeredAt: schoolTime(), removed: removedIn(former), ...whole },
      });
      void outbox.drop(former);
      void Promise.all(others.map(outbox.sendAgain));
      return sending;
    });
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

  /** For who asks for it. Those that can't go out stay as they are. */
  async trySendingAnswers(this: ExamStore) {
    await Promise.all(this.unsentAnswers().map(this.stores.outbox.sendAgain));
  },

  /** Before a work is handed in. Tells whether the school took all answers; fails when there is no line to ask it. */
  async sendAnswers(this: ExamStore): Promise<boolean> {
    await this.saveTypedAnswers();
    const results = await Promise.all(this.unsentAnswers().map(this.stores.outbox.sendAgain));
    if (results.some(({ isWaiting }) => isWaiting)) throw new CloudError('offline');
    return results.every(({ sent, unchanged }) => sent || unchanged);
  },
};
