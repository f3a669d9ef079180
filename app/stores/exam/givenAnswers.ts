import type { Act, Maybe, SendResult } from '@/foundation/records';
import { CloudError, type DocumentRef } from '@/platform/cloud';
import type { OutboxStore } from '../outbox/OutboxStore';

// Answers that students and applicants give in exams and tests. They wait on the device until the school has them.

/** An answer on its way to the school. */
export interface Given<Question = unknown> {
  readonly question: DocumentRef<Question>;
  readonly answer: unknown;
  /** Only the text of a written answer was changed. Its files stay. */
  readonly isText?: boolean;
  /** By the school's clock. */
  readonly answeredAt: Date;
  /** Names of stored files that were taken out of the answer. */
  readonly removed?: readonly string[];
}

type AnswerKind = 'examAnswer' | 'testAnswer';
export type AnswerAct = Act<Given>;

/** An earlier try from this device may arrive this much later. */
const SOON = 30_000;

/** Whether the stored answer is newer, because the student went on with the exam on another device. */
export const isOutdated = ({ answeredAt }: Given, stored: Maybe<Date>) =>
  !!stored && stored.getTime() > answeredAt.getTime() + SOON;

/** The answers that the school does not have yet: to all questions, or to the one at this path. */
export function unsentAnswers({ acts }: OutboxStore, kind: AnswerKind, place?: string): readonly AnswerAct[] {
  const isOpen = (act: Act) => act.kind === kind && (!place || act.place === place) && act.state !== 'sent';
  return acts.filter(isOpen) as readonly Act[] as readonly AnswerAct[];
}

/** Sends an answer in place of the former one. Answers to other questions that were refused are tried again too. */
export function giveAnswer(outbox: OutboxStore, kind: AnswerKind, what: Given): Promise<SendResult> {
  const place = what.question.$ref;
  const former = unsentAnswers(outbox, kind, place);
  const others = unsentAnswers(outbox, kind).filter((act) => act.place !== place && act.state === 'refused');
  const sending = outbox.send(kind, place, { what });
  void outbox.drop(former);
  void Promise.all(others.map(outbox.sendAgain));
  return sending;
}

/** For the button that tries again. */
export const tryAnswersAgain = (outbox: OutboxStore, kind: AnswerKind) =>
  Promise.all(unsentAnswers(outbox, kind).map(outbox.sendAgain));

/**
 * Called before a work is handed in. Returns whether the school has accepted all answers, and fails without a
 * connection.
 */
export async function sendAllAnswers(outbox: OutboxStore, kind: AnswerKind): Promise<boolean> {
  const results = await tryAnswersAgain(outbox, kind);
  if (results.some(({ isWaiting }) => isWaiting)) throw new CloudError('offline');
  return results.every(({ sent, unchanged }) => sent || unchanged);
}
