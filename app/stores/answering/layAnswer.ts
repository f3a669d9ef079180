import type { AttachedFile, Fields, Maybe } from '@/foundation/records';
import { type Change, lay, layList, layText } from '../outbox/laying';

/** An answer as it was changed here: see `Change`. */
export interface ChangedAnswer extends Change<unknown> {
  /** How many options can be picked at once. */
  readonly room?: number;
  /** Another device has answered since, perhaps with what stood there before. */
  readonly isOvertaken?: boolean;
}

/** An entry of a stored list: an option, or a word with the gap or field that it was chosen for. */
interface Entry {
  readonly key?: string;
  readonly optionKey?: string;
  readonly answerFieldKey?: string;
}

const listOf = (answer: unknown): readonly Entry[] => (Array.isArray(answer) ? answer : []);
const gapOf = (entry: Entry) => entry.optionKey ?? entry.answerFieldKey;
const placeOf = (entry: Entry) => gapOf(entry) ?? entry.key ?? entry;

function layEntries(
  stored: unknown,
  { now, before, hasArrived, room }: ChangedAnswer,
  isLater: boolean,
): readonly Entry[] {
  const own = listOf(now);
  const all = layList(listOf(stored), { now: own, before: before.map(listOf), hasArrived }, { isLater, placeOf });
  // In placement tests, an answer can be in one field only.
  const isTwice = (entry: Entry) =>
    !!entry.answerFieldKey && all.some((other) => other !== entry && other.key === entry.key);
  const placed = all.filter((entry) => !isTwice(entry) || own.includes(entry) === isLater);
  // An answer that was moved here, to a field that has got another one since, stays where it was.
  const isLost = (entry: Entry) =>
    !!entry.answerFieldKey && !placed.some((other) => other.key === entry.key || placeOf(other) === placeOf(entry));
  const once = [...placed, ...listOf(stored).filter(isLost)];
  if (!room || once.some(gapOf)) return once;
  return isLater ? once.slice(-room) : once.slice(0, room);
}

/** The names of the texts and files of written answers, in exams and in placement tests. */
const TEXTS = ['answer', 'text'];
const FILES = ['answerFiles', 'file'];

const fieldsOf = (answer: unknown) => (answer ?? {}) as Fields;
const isWritten = (answer: unknown): answer is Fields =>
  typeof answer === 'object' && !!answer && !Array.isArray(answer) && !('key' in answer);

/** Text and files change apart from each other. An empty one keeps the form that it was given here. */
function layWritten(stored: unknown, { now, before, hasArrived }: ChangedAnswer): Fields {
  const changed = Object.entries(fieldsOf(now)).map(([name, own]) => {
    const there = fieldsOf(stored)[name];
    const earlier = before.map((answer) => fieldsOf(answer)[name]);
    if (TEXTS.includes(name)) {
      const text = layText(there as Maybe<string>, { now: own as string, before: earlier as string[], hasArrived });
      return [name, text || (own ? null : own)];
    }
    if (!FILES.includes(name)) return [name, own];
    const files = (value: unknown) => (value ?? []) as readonly AttachedFile[];
    const all = layList(files(there), { now: files(own), before: earlier?.map(files), hasArrived }, { isLater: true });
    return [name, all.length || own ? all : own];
  });
  return { ...fieldsOf(stored), ...Object.fromEntries(changed) };
}

/** Whether only one thing can be picked, in one place. */
const isSinglePick = ({ now, room }: ChangedAnswer) => !Array.isArray(now) || (room === 1 && !now.some(gapOf));

/**
 * Lays an answer that was given here over the stored one. If both have changed the same thing, the later pick stays,
 * and of two texts both.
 */
export function layAnswer(stored: unknown, change: ChangedAnswer, isLater: boolean): unknown {
  const { now } = change;
  if (isWritten(now)) return layWritten(stored, change);
  if (change.isOvertaken && isSinglePick(change)) return stored;
  if (Array.isArray(now)) return layEntries(stored, change, isLater);
  return lay(stored, change, (other) => (isLater ? now : other));
}
