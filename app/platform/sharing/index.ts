import { File } from 'expo-file-system';
import { startActivityAsync } from 'expo-intent-launcher';
import { shareAsync } from 'expo-sharing';
import { Platform, Share } from 'react-native';
import type { Sharing } from './types';

export type * from './types';

const MAY_READ = 1;

/** Some addresses lack their scheme, since players want them so. */
const withScheme = (address: string) => (address.startsWith('/') ? `file://${address}` : address);

export const sharing: Sharing = {
  async openFile(address) {
    const path = await address;
    if (!path) return true;
    // An iPhone opens files in other apps from its share sheet.
    if (Platform.OS !== 'android') return false;
    const { contentUri, type } = new File(withScheme(path));
    return startActivityAsync('android.intent.action.VIEW', { data: contentUri, type, flags: MAY_READ }).then(
      () => true,
      () => false,
    );
  },
  shareFile: (address, name) => shareAsync(withScheme(address), { dialogTitle: name }),
  async shareText(title, text) {
    await Share.share({ title, message: text }, { dialogTitle: title });
    return 'shared';
  },
};
