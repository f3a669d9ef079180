import { reaction } from 'mobx';
import type { Stores } from '@/stores';
import { isRecordOfAct } from '@/stores/outbox/kept';

/** What a person could not send earlier, or in another tab that is closed by now, goes out wherever they are in the app. */
export function sendUnsent({ outbox, student }: Stores) {
  const resume = () => void outbox.resume();
  const release = reaction(() => student.uid, resume, { fireImmediately: true });
  const hear = ({ key }: StorageEvent) => isRecordOfAct(key) && resume();
  // A browser tells all tabs but the one that wrote. Phones have no tabs.
  globalThis.addEventListener?.('storage', hear);
  return () => {
    release();
    globalThis.removeEventListener?.('storage', hear);
  };
}
