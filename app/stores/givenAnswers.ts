import type { Act, Maybe, SendResult } from '@/foundation/records';
import { CloudError, type DocumentRef } from '@/platform/cloud';
import type { OutboxStore } from './outbox/OutboxStore';

// What students and applicants answer in exams and tests. It waits on the device until the school has it.

/** An answer on its way to the school. */
export interface Given<Question = unknown> {
  readonly question: DocumentRef<Question>;
  readonly answer: unknown;
  /** Only the text of a written answer, whose files stay as they are. */
  readonly isText?: boolean;
  /** By the school's clock. */
  readonly answeredAt: Date;
  /** Names of stored files that were taken out of the answer. */
  readonly removed?: readonly string[];
}

type AnswerKind = 'examAnswer' | 'testAnswer';
export type AnswerAct = Act<Given>;

/** In this time an earlier try of the same device may still have arrived. */
const SOON = 30_000;

/** The student may have gone on with the exam on another device. */
export const isOutdated = ({ answeredAt }: Given, stored: Maybe<Date>) =>
  !!stored && stored.getTime() > answeredAt.getTime() + SOON;

/** What the school does not have yet, the latest answer of each question, or that of the question in one place. */
export function unsentAnswers({ acts }: OutboxStore, kind: AnswerKind, place?: string): readonly AnswerAct[] {
  const isOpen = (act: Act) => act.kind === kind && (!place || act.place === place) && act.state !== 'sent';
  return acts.filter(isOpen) as readonly Act[] as readonly AnswerAct[];
}

/** Brings an answer to the school, in place of the former one. What was refused before goes out with it. */
export function giveAnswer(outbox: OutboxStore, kind: AnswerKind, what: Given): Promise<SendResult> {
  const place = what.question.$ref;
  const former = unsentAnswers(outbox, kind, place);
  const others = unsentAnswers(outbox, kind).filter((act) => act.place !== place && act.state === 'refused');
  const sending = outbox.send(kind, place, { what });
  void outbox.drop(former);
  void Promise.all(others.map(outbox.sendAgain));
  return sending;
}

/** For who asks for it. Those that can't go out stay as they are. */
export const tryAnswersAgain = (outbox: OutboxStore, kind: AnswerKind) =>
  Promise.all(unsentAnswers(outbox, kind).map(outbox.sendAgain));

/** Before a work is handed in. Tells whether the school took all answers; fails when there is no line to ask it. */
export async function sendAllAnswers(outbox: OutboxStore, kind: AnswerKind): Promise<boolean> {
  const results = await tryAnswersAgain(outbox, kind);
  if (results.some(({ isWaiting }) => isWaiting)) throw new CloudError('offline');
  return results.every(({ sent, unchanged }) => sent || unchanged);
}
