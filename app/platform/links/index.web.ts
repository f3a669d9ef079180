import { openable } from './openable';
import type { OpenAppSettings, OpenLink } from './types';

export const openLink: OpenLink = async (link) => {
  const address = openable(link);
  if (!address) return false;
  try {
    // A `mailto:` or `tel:` link opens another app; a new tab for it would stay empty.
    if (!/^https?:/i.test(address)) {
      globalThis.location.assign(address);
      return true;
    }
    const page = globalThis.open(address, '_blank');
    if (page) page.opener = null;
    return !!page;
  } catch {
    // Browsers throw for an address that none can be.
    return false;
  }
};

/** A page can't open the browser's settings. */
export const openAppSettings: OpenAppSettings = async () => false;
