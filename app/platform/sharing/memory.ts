import type { Sharing } from './types';

export type * from './types';

/** The files and texts that went to other apps, the latest last. */
export const handedOver: string[] = [];

export const sharing: Sharing = {
  async openFile(address) {
    const path = await address;
    if (path) handedOver.push(path);
    return true;
  },
  shareFile: async (address) => void handedOver.push(address),
  async shareText(_title, text) {
    handedOver.push(text);
    return 'shared';
  },
};
