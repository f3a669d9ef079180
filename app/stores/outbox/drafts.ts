import { logFailure } from '@/foundation/log';
import type { KeptDraft, PickedAttachment } from '@/foundation/records';
import { oneAtATime } from '@/platform/locks';
import { schoolTime } from '@/services/presence';
import { DRAFT, dropKept, keepFile, keepRecord, readRecord } from './kept';
import type { KindName } from './kinds';
import type { OutboxStore } from './OutboxStore';

const isEmpty = ({ text, files, what }: KeptDraft) => !text && !files.length && !what;

/**
 * Connects a page on which something is written with what the device keeps of it, also after a restart, until it is sent
 * or emptied. There is one draft of each kind in a place.
 */
export function draftAt<Kept extends KeptDraft>(outbox: OutboxStore, kind: KindName, place = '') {
  const { student } = outbox.stores;
  const { uid } = student;
  const id = `${DRAFT}${kind} ${place}`;
  const failed = (error: unknown) => logFailure('draft', error);

  async function recall() {
    const draft = await readRecord(id);
    return draft?.uid === uid ? (draft as KeptDraft as Kept) : null;
  }
  async function keep(draft: KeptDraft) {
    const former = await recall();
    const files = await Promise.all(draft.files.map(keepFile));
    // The person may have signed out meanwhile.
    if (!uid || uid !== student.uid) return;
    if (!isEmpty(draft)) await keepRecord({ ...draft, files, id, uid, kind, place, at: schoolTime(), state: 'draft' });
    const gone = former?.files.filter(({ key }) => !files.some((file) => file.key === key)) ?? [];
    await dropKept(isEmpty(draft) ? [id] : [], outbox.unused(gone));
  }
  return {
    recall: () => recall().catch(failed),
    /** One after the other, since each has to know the files of the one before. */
    keep: (draft: Kept) => oneAtATime(id, () => keep(draft)).catch(failed),
  };
}

/** For the field in which something of this kind is written. What was refused comes back there too. */
export const writingAt = (
  outbox: OutboxStore,
  kind: 'comment' | 'lessonComment' | 'message' | 'post',
  place?: string,
) => ({
  refused: outbox.refused(kind, place),
  onDone: outbox.drop,
  device: draftAt<KeptDraft<readonly string[], PickedAttachment>>(outbox, kind, place),
});
