import { Accuracy, getCurrentPositionAsync, requestForegroundPermissionsAsync } from 'expo-location';
import { withPatience } from '../cloud/patience';
import { type Location, notFound, PositionError } from './types';

export * from './types';

/** The library names its failures, such as `ERR_LOCATION_UNAUTHORIZED`. */
const isRefusal = ({ code = '' }: { code?: string }) => /UNAUTHORIZED|PERMISSION/.test(code);

const read = () =>
  getCurrentPositionAsync({ accuracy: Accuracy.Highest }).catch((cause) => {
    throw new PositionError(isRefusal(cause) ? 'denied' : 'unknown', { cause });
  });

export const location: Location = {
  async askPermission() {
    const { granted, android } = await requestForegroundPermissionsAsync();
    // On Android people can allow a rough position alone, which may be kilometres away.
    return granted && android?.accuracy !== 'coarse' ? 'granted' : 'denied';
  },
  currentPosition: (milliseconds) => withPatience(read(), notFound, milliseconds),
};
