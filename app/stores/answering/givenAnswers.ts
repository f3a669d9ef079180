import { compareStructural } from 'mobx';
import type { Act, Maybe, SendResult } from '@/foundation/records';
import { mayHaveArrived } from '@/foundation/outbox';
import { strings } from '@/foundation/translator';
import type { DocumentRef } from '@/platform/cloud';
import { SERVER_TIME } from '@/platform/cloud/values';
import type { PickedFile } from '@/platform/pickers';
import { GivenUp, type Kind } from '../outbox/kind';
import type { OutboxStore } from '../outbox/OutboxStore';
import { changeOfFiles, type FilesAct, type GivenFiles } from './givenFiles';
import { isOfSameWork, isWorkOver, tellLate } from './lateAnswers';
import { layAnswer } from './layAnswer';

// Answers that students and applicants give in exams and tests. They wait on the device until the school has them.

/** An answer on its way to the school. */
export interface Given<Question = unknown> {
  readonly question: DocumentRef<Question>;
  readonly answer: unknown;
  /** When the exam or homework was begun, if the device knows that. */
  readonly startDate?: Maybe<Date>;
  /** See `Change`. */
  readonly before: readonly unknown[];
  /** When the answer was given that the page showed. */
  readonly seenAt?: Maybe<Date>;
  /** See `ChangedAnswer`. */
  readonly room?: number;
}

/** Files take longer than words, so they have acts of their own. */
const FILES_OF = { examAnswer: 'examFiles', testAnswer: 'testFiles' } as const;
export type AnswerKind = keyof typeof FILES_OF;
export type AnswerAct = Act<Given, PickedFile>;

/** An answer as the school has it, and when it was given. */
export interface StoredAnswer {
  readonly answer: unknown;
  readonly at?: Maybe<Date>;
}

/** What the kinds for answers and their files have in common. */
export const givenAnswers = {
  name: 'answer',
  isToldInPage: true,
  title: () => '',
  refusal: (act, error, outbox) =>
    error instanceof GivenUp ? tellLate(act, outbox) : [strings('answer'), strings('answersNotSaved')],
  endsWith: isOfSameWork,
} satisfies Partial<Kind<Given | GivenFiles, PickedFile>>;

const changeOf = ({ answer: now, before, room }: Given) => ({ now, before, room });

/** Whether another device has answered later. The same may stand there as before: picked again, after something else. */
const isOvertaken = ({ answer, at }: StoredAnswer, { at: givenAt, what: { before, seenAt } }: Act<Given>) =>
  seenAt !== undefined &&
  !!at &&
  at > givenAt &&
  at.getTime() !== seenAt?.getTime() &&
  !before.slice(1).some((tried) => compareStructural(tried, answer));

/** Lays an answer or its files over the stored one, for the page and for the write. */
export function withAnswer(stored: StoredAnswer, act: Act<Given | GivenFiles, PickedFile>): StoredAnswer {
  const { answer, at } = stored;
  const isLater = !at || at <= act.at;
  const change =
    'removed' in act.what
      ? changeOfFiles(act as FilesAct)
      : { ...changeOf(act.what), isOvertaken: isOvertaken(stored, act as AnswerAct) };
  return {
    answer: layAnswer(answer, { ...change, hasArrived: act.state === 'sent' }, isLater),
    at: isLater ? act.at : at,
  };
}

/**
 * What to store for an answer. Null if the school has it already. One that had to wait counts from when it was given:
 * otherwise it would replace a later one that arrives after it.
 */
export async function answerToSend(stored: StoredAnswer, act: Parameters<typeof withAnswer>[1], isFirst: boolean) {
  const { answer, at } = withAnswer(stored, act);
  if (compareStructural(answer, stored.answer)) return null;
  if (!isFirst && (await isWorkOver(act))) throw new GivenUp();
  return { answer, at: isFirst ? SERVER_TIME : at };
}

const answersAt = (outbox: OutboxStore, kind: AnswerKind, place: string): readonly AnswerAct[] =>
  outbox.at(kind, place);

export const filesAt = (outbox: OutboxStore, kind: AnswerKind, place: string): readonly FilesAct[] =>
  outbox.at(FILES_OF[kind], place);

/** The answers and files that the school does not have yet. */
export const unsentAnswers = ({ acts }: OutboxStore, kind: AnswerKind): readonly Act[] =>
  acts.filter((act) => (act.kind === kind || act.kind === FILES_OF[kind]) && act.state !== 'sent');

/** The answer to show: the stored one with the changes that were made here since. */
export const shownAnswer = (outbox: OutboxStore, kind: AnswerKind, place: string, stored: StoredAnswer): unknown =>
  [...answersAt(outbox, kind, place), ...filesAt(outbox, kind, place)].reduce(withAnswer, stored).answer;

/** At most so many earlier tries are remembered. */
const TRIES = 4;

/** What the school may have when an answer to this question arrives that replaces those on the device. */
function possiblyStored(former: readonly AnswerAct[], stored: StoredAnswer) {
  const tried = former.flatMap((act) => [
    ...act.what.before.slice(1),
    ...(mayHaveArrived(act) ? [withAnswer(stored, act).answer] : []),
  ]);
  const isLast = (answer: unknown, place: number) =>
    !tried.slice(place + 1).some((later) => compareStructural(later, answer));
  return [stored.answer ?? null, ...tried.filter(isLast).slice(-TRIES)];
}

/**
 * Sends an answer, with the changes to the same question that wait. Answers to other questions that were refused are
 * tried again too. `stored` is what the page knows of the school's.
 */
export function giveAnswer(
  outbox: OutboxStore,
  kind: AnswerKind,
  what: Omit<Given, 'before' | 'seenAt' | 'startDate'>,
  stored: StoredAnswer,
): Promise<SendResult> {
  const place = what.question.$ref;
  const former = answersAt(outbox, kind, place);
  const others = unsentAnswers(outbox, kind).filter(
    (act) => !former.includes(act as AnswerAct) && act.state === 'refused',
  );
  const startDate = outbox.stores.exam.begunAt;
  const before = possiblyStored(former, stored);
  const sending = outbox.send(kind, place, { what: { ...what, startDate, before, seenAt: stored.at ?? null } });
  void outbox.drop(former);
  void Promise.all(others.map(outbox.sendAgain));
  return sending;
}

/** For the button that tries again. */
export const tryAnswersAgain = (outbox: OutboxStore, kind: AnswerKind) =>
  Promise.all(unsentAnswers(outbox, kind).map(outbox.sendAgain));
