import { reaction } from 'mobx';
import type { Stores } from '@/stores';
import { isRecordOfAct } from '@/stores/outbox/kept';

/** Sends what could not be sent earlier, or in a tab that has been closed since. */
export function sendUnsent({ outbox, student }: Stores) {
  const resume = () => void outbox.resume();
  const release = reaction(() => student.uid, resume, { fireImmediately: true });
  const hear = ({ key }: StorageEvent) => isRecordOfAct(key) && resume();
  // Browsers send this event to all tabs but the one that wrote. Phones have no tabs.
  globalThis.addEventListener?.('storage', hear);
  return () => {
    release();
    globalThis.removeEventListener?.('storage', hear);
  };
}
