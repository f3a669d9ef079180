import { getStudentProfile, PROFILE } from '@/services/appStorage';
import type { Stores } from '@/stores';

/** Milliseconds that a sign-in or a sign-out in another tab may take. */
const PAUSE = 1000;

/** All tabs of a browser share one account. When another person signs in or out in one of them, the others reload. */
export function followOtherTabs({ auth, student }: Stores) {
  let pause: ReturnType<typeof setTimeout> | undefined;
  const wait = () => {
    clearTimeout(pause);
    pause = setTimeout(compare, PAUSE);
  };
  async function compare() {
    // A sign-in is under way in this tab too, and may be the one that counts.
    if (auth.process || student.loadingProfile) return wait();
    const profile = await getStudentProfile();
    if ((profile?.key ?? '') !== (student.uid ?? '')) window.location.reload();
  }
  const hear = ({ key }: StorageEvent) => key === PROFILE && wait();
  // Browsers send this event to all tabs but the one that wrote. Phones have no tabs.
  globalThis.addEventListener?.('storage', hear);
  return () => {
    clearTimeout(pause);
    globalThis.removeEventListener?.('storage', hear);
  };
}
