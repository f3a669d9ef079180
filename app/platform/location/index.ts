import { Accuracy, getCurrentPositionAsync, requestForegroundPermissionsAsync } from 'expo-location';
import { type Location, PositionError } from './types';

export * from './types';

/** The library names its failures, such as `ERR_LOCATION_UNAUTHORIZED`. */
const isRefusal = ({ code = '' }: { code?: string }) => /UNAUTHORIZED|PERMISSION/.test(code);

export const location: Location = {
  async askPermission() {
    const { granted, android } = await requestForegroundPermissionsAsync();
    // On Android people can allow a rough position alone, which may be kilometres away.
    return granted && android?.accuracy !== 'coarse' ? 'granted' : 'denied';
  },
  currentPosition: (milliseconds) =>
    new Promise((resolve, reject) => {
      const timer = setTimeout(() => reject(new PositionError('unknown')), milliseconds);
      getCurrentPositionAsync({ accuracy: Accuracy.Highest })
        .then(resolve, (cause) => reject(new PositionError(isRefusal(cause) ? 'denied' : 'unknown', { cause })))
        .finally(() => clearTimeout(timer));
    }),
};
