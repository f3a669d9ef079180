import { compareStructural } from 'mobx';
import type { Act, Maybe, SendResult } from '@/foundation/records';
import { CloudError, type DocumentRef } from '@/platform/cloud';
import { SERVER_TIME } from '@/platform/cloud/values';
import type { OutboxStore } from '../outbox/OutboxStore';
import { layAnswer } from './layAnswer';

// Answers that students and applicants give in exams and tests. They wait on the device until the school has them.

/** An answer on its way to the school. */
export interface Given<Question = unknown> {
  readonly question: DocumentRef<Question>;
  readonly answer: unknown;
  /** See `Change`. */
  readonly before?: readonly unknown[];
  /** See `ChangedAnswer`. */
  readonly room?: number;
  /** Names of stored files that were taken out of the answer. */
  readonly removed?: readonly string[];
  /** Only in acts that an earlier version of the app has left on the device: the answer is the text alone. */
  readonly isText?: boolean;
}

type AnswerKind = 'examAnswer' | 'testAnswer';
export type AnswerAct = Act<Given>;

/** An answer as the school has it, and when it was given. */
export interface StoredAnswer {
  readonly answer: unknown;
  readonly at?: Maybe<Date>;
}

/** Lays an answer over the stored one, for the page and for the write. */
export function withAnswer({ answer, at }: StoredAnswer, act: AnswerAct): StoredAnswer {
  const { answer: own, isText, before, room } = act.what;
  const now = isText && typeof own === 'string' ? { answer: own } : own;
  const isLater = !at || at <= act.at;
  return {
    answer: layAnswer(answer, { now, before, room, hasArrived: act.state === 'sent' }, isLater),
    at: isLater ? act.at : at,
  };
}

/**
 * What to store for an answer. One that had to wait counts from when it was given: otherwise it would replace a later
 * one that arrives after it.
 */
export function answerToSend(stored: StoredAnswer, act: AnswerAct, isFirst: boolean) {
  const { answer, at } = withAnswer(stored, act);
  return { answer, at: isFirst ? SERVER_TIME : at };
}

const actsAt = ({ acts }: OutboxStore, kind: AnswerKind, place?: string) =>
  acts.filter((act) => act.kind === kind && (!place || act.place === place)) as readonly Act[] as readonly AnswerAct[];

/** The answers that the school does not have yet: to all questions, or to the one at this path. */
export const unsentAnswers = (outbox: OutboxStore, kind: AnswerKind, place?: string): readonly AnswerAct[] =>
  actsAt(outbox, kind, place).filter(({ state }) => state !== 'sent');

/** The answer to show: the stored one with the changes that were made here since. */
export const shownAnswer = (outbox: OutboxStore, kind: AnswerKind, place: string, stored: StoredAnswer): unknown =>
  actsAt(outbox, kind, place).reduce(withAnswer, stored).answer;

/** At most so many earlier tries are remembered. */
const TRIES = 4;

/** What the school may have when an answer to this question arrives that replaces those on the device. */
export function possiblyStored(outbox: OutboxStore, kind: AnswerKind, place: string, stored: StoredAnswer) {
  const tried = actsAt(outbox, kind, place).flatMap((act) => {
    const isMaybeThere = act.isTried || act.state === 'sent' || !act.what.before;
    return [...(act.what.before?.slice(1) ?? []), ...(isMaybeThere ? [withAnswer(stored, act).answer] : [])];
  });
  const others = tried.filter((answer) => !compareStructural(answer, stored.answer));
  return [stored.answer ?? null, ...others.slice(-TRIES)];
}

/**
 * Sends an answer, with the changes to the same question that wait. Answers to other questions that were refused are
 * tried again too. `stored` is what the page knows of the school's.
 */
export function giveAnswer(
  outbox: OutboxStore,
  kind: AnswerKind,
  what: Omit<Given, 'before'>,
  stored: StoredAnswer,
): Promise<SendResult> {
  const place = what.question.$ref;
  const former = actsAt(outbox, kind, place);
  const others = unsentAnswers(outbox, kind).filter((act) => act.place !== place && act.state === 'refused');
  const before = possiblyStored(outbox, kind, place, stored);
  const sending = outbox.send(kind, place, { what: { ...what, before } });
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
