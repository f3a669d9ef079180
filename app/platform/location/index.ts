import {
  Accuracy,
  enableNetworkProviderAsync,
  getCurrentPositionAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { withPatience } from '../cloud/patience';
import { type Location, notFound, PositionError } from './types';

export * from './types';

/** The library names its failures, such as `ERR_LOCATION_UNAUTHORIZED`. */
const isRefusal = ({ code = '' }: { code?: string }) => /UNAUTHORIZED|PERMISSION/.test(code);

const read = () =>
  getCurrentPositionAsync({ accuracy: Accuracy.Highest, mayShowUserSettingsDialog: false }).catch((cause) => {
    throw new PositionError(isRefusal(cause) ? 'denied' : 'unknown', { cause });
  });

export const location: Location = {
  async askPermission() {
    const { granted, android, ios } = await requestForegroundPermissionsAsync();
    // People can allow a rough position alone, which may be kilometres away.
    const isRough = android?.accuracy === 'coarse' || ios?.accuracy === 'reduced';
    return granted && !isRough ? 'granted' : 'denied';
  },
  async currentPosition(milliseconds) {
    // Where the position is switched off, Android asks for it. The time for that answer is not the device's own.
    await enableNetworkProviderAsync().catch(() => {});
    return withPatience(read(), notFound, milliseconds);
  },
};
