import { logFailure } from '@/foundation/log';
import type { KeptDraft, KeptFile, PickedAttachment } from '@/foundation/records';
import { schoolTime } from '@/foundation/schoolTime';
import type { Release } from '@/platform/cloud';
import { DRAFT, dropKept, isRecordOf, keepFile, keepRecord, readRecord } from './kept';
import type { KindName } from './kinds';
import type { OutboxStore } from './OutboxStore';

/** The files of each draft, of which the device has copies. */
const known = new Map<string, readonly KeptFile[]>();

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
    const isOwn = draft?.uid === uid;
    known.set(id, isOwn ? draft.files : []);
    return isOwn ? (draft as KeptDraft as Kept) : null;
  }
  function follow(hear: (draft: Kept | null, isOfOtherTab: boolean) => void): Release {
    let reading = 0;
    const read = async (isOfOtherTab: boolean) => {
      const mine = ++reading;
      const draft = await recall().catch(failed);
      if (mine === reading) hear(draft ?? null, isOfOtherTab);
    };
    const look = ({ key }: StorageEvent) => isRecordOf(id, key) && void read(true);
    // Browsers send this event to all tabs but the one that wrote. Phones have no tabs.
    globalThis.addEventListener?.('storage', look);
    void read(false);
    return () => {
      reading++;
      globalThis.removeEventListener?.('storage', look);
    };
  }
  async function keep(draft: KeptDraft) {
    // The person may have signed out meanwhile.
    if (!uid || uid !== student.uid) return;
    const { files } = draft;
    const gone = (known.get(id) ?? []).filter(({ key }) => !files.some((file) => file.key === key));
    known.set(id, files);
    // The record comes first, since the app may be closed the next moment.
    if (isEmpty(draft)) await dropKept([id], []);
    else await keepRecord({ ...draft, id, uid, kind, place, at: schoolTime(), state: 'waiting' });
    await Promise.all(files.map(keepFile));
    await dropKept([], outbox.unused(gone));
  }
  return {
    id,
    /**
     * Tells the draft, or null if there is none, and again when it is changed in another tab. The page has to show that:
     * otherwise it would keep its own older one instead, at the next key.
     */
    follow,
    keep: (draft: Kept) => keep(draft).catch(failed),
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
