import type { Act, AttachedFile, Keyed, Maybe, SendResult, WorkFile } from '@/foundation/records';
import { attachedFile, hasArrived, mayHaveArrived, NOTHING_NEW, takenOut } from '@/foundation/outbox';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import type { DocumentRef } from '@/platform/cloud';
import type { PickedFile } from '@/platform/pickers';
import type { Kind } from '../outbox/kind';
import type { OutboxStore } from '../outbox/OutboxStore';

// Files that students and applicants attach to written answers, or take out of them.

/** The files of the act are new in the answer. */
export interface GivenFiles<Question = unknown> {
  readonly question: DocumentRef<Question>;
  /** See `Given`. */
  readonly startDate?: Maybe<Date>;
  /** Files that the school may have, and that are taken out. */
  readonly removed: readonly AttachedFile[];
}

export type FilesAct = Act<GivenFiles, PickedFile>;

/** The names under which the answer has its files, in exams and in placement tests. */
const FIELD = { examFiles: 'answerFiles', testFiles: 'file' } as const;
export type FilesKind = keyof typeof FIELD;

/** The change to the stored answer. Files that are not uploaded yet are only shown. */
export function changeOfFiles(act: FilesAct) {
  const field = FIELD[act.kind as FilesKind];
  const added = act.files.map((file) => (hasArrived(file) ? attachedFile(file) : file));
  return { now: { [field]: added }, before: [{ [field]: takenOut(act) }] };
}

/** What the kinds for files have in common. */
export const givenFiles = {
  title: ({ files, what }) => [...files, ...what.removed].map(({ name }) => name).join(', '),
  filesRefusal: (files) => [
    `${strings('notSent')} ${files.map(({ name }) => name).join(', ')}`,
    strings('attachAgain'),
  ],
  // They keep the order in which they were attached, also if the first one takes longer.
  follows: (act, other) => other.kind === act.kind && other.place === act.place && other.at < act.at,
} satisfies Partial<Kind<GivenFiles, PickedFile>>;

/** For files that were chosen in a picker which was still open when the work was over. */
export function tellTooLate(files: readonly PickedFile[]): SendResult {
  alert(strings('answersLate'), files.map(({ name }) => name).join('\n\n'));
  return NOTHING_NEW;
}

/** Each has the place at which it will be stored. */
type NewFile = PickedFile & { readonly storedAs: string };

/** Withdraws files that are on their way. Returns those that the school may have already. */
function withdraw(
  outbox: OutboxStore,
  acts: readonly FilesAct[],
  unwanted: readonly WorkFile[],
): readonly AttachedFile[] {
  const isUnwanted = ({ key }: Keyed) => unwanted.some((file) => 'key' in file && file.key === key);
  return acts.flatMap((act) => {
    const files = act.files.filter(isUnwanted);
    if (!files.length) return [];
    const isRestKept = files.length < act.files.length || act.what.removed.length > 0;
    if (act.state !== 'sent') void (isRestKept ? outbox.dropFiles(act, files) : outbox.drop([act]));
    return mayHaveArrived(act) ? files.map(attachedFile) : [];
  });
}

/**
 * Adds files to an answer, or takes others out of it. With both, the new files take the place of all others once the
 * school has one of them. If it refuses to take a file out, that stays.
 */
export async function changeFiles(
  outbox: OutboxStore,
  kind: FilesKind,
  question: DocumentRef<unknown>,
  added: readonly NewFile[],
  unwanted: readonly WorkFile[] = [],
): Promise<SendResult> {
  const place = question.$ref;
  const acts: readonly FilesAct[] = outbox.at(kind, place);
  const stored = unwanted.filter((file): file is AttachedFile => 'filename' in file);
  const isReplaced = added.length > 0 && unwanted.length > 0;
  // Those that are still on their way arrive first: the school may refuse the new ones.
  const coming = isReplaced
    ? acts.flatMap(({ files, what }) => [...what.removed, ...files.map(attachedFile)])
    : withdraw(outbox, acts, unwanted);
  if (isReplaced) void Promise.all(outbox.refused(kind, place).map(outbox.sendAgain));
  const removed = [...stored, ...coming.filter(({ key }) => !stored.some((file) => file.key === key))];
  if (!added.length && !removed.length) return NOTHING_NEW;
  const result = await outbox.send(kind, place, {
    files: added,
    what: { question, startDate: outbox.stores.exam.begunAt, removed },
  });
  void outbox.drop(outbox.refused(kind, place).filter(({ files }) => !files.length));
  return result;
}
