import type { Navigation } from '@/foundation/routes';
import type { Stores } from '../registry';

/**
 * Opens something that the person has not asked for. It must not lead them out of a page, so it waits until they are on
 * the main tabs. Only then does `open` decide whether it still applies.
 */
export const offer = (
  { student }: Stores,
  navigation: Navigation,
  what: 'placement test' | 'interview',
  open: () => void,
) => void student.watchers.hold(`offer of ${what}`, () => navigation.whenOnTabs(open));
