import { openable } from './openable';
import type { OpenAppSettings, OpenLink } from './types';

/** The links that were opened, the latest last. */
export const openedLinks: string[] = [];

export const openLink: OpenLink = async (link) => {
  const address = openable(link);
  if (address) openedLinks.push(address);
  return !!address;
};

export const openAppSettings: OpenAppSettings = async () => {
  openedLinks.push('settings');
  return true;
};
