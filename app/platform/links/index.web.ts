import { openable } from './openable';
import type { OpenAppSettings, OpenLink } from './types';

export const openLink: OpenLink = async (link) => {
  const address = openable(link);
  if (!address) return false;
  // A page of its own would stay empty beside the app that takes the link.
  if (!/^https?:/i.test(address)) {
    globalThis.location.assign(address);
    return true;
  }
  const page = globalThis.open(address, '_blank');
  if (page) page.opener = null;
  return !!page;
};

/** A browser shows its permissions beside the page's address. */
export const openAppSettings: OpenAppSettings = async () => false;
