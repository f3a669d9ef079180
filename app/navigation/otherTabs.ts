import { getStudentProfile, PROFILE } from '@/services/appStorage';
import type { Stores } from '@/stores';

/** In this time a sign-in or a sign-out in the other tab comes to its end. */
const PAUSE = 1000;

/**
 * The tabs of a browser share the device and its account. When another person takes over in one of them, the others
 * start anew.
 */
export function followOtherTabs({ auth, student }: Stores) {
  let pause: ReturnType<typeof setTimeout> | undefined;
  const wait = () => {
    clearTimeout(pause);
    pause = setTimeout(compare, PAUSE);
  };
  async function compare() {
    // Whoever is signing in here may be the one to stay.
    if (auth.process || student.loadingProfile) return wait();
    const profile = await getStudentProfile();
    if ((profile?.key ?? '') !== (student.uid ?? '')) window.location.reload();
  }
  const hear = ({ key }: StorageEvent) => key === PROFILE && wait();
  // A browser tells all tabs but the one that wrote. Phones have no tabs.
  globalThis.addEventListener?.('storage', hear);
  return () => {
    clearTimeout(pause);
    globalThis.removeEventListener?.('storage', hear);
  };
}
