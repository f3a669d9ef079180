import { Accuracy, getCurrentPositionAsync, requestForegroundPermissionsAsync } from 'expo-location';
import type { Location } from './types';

export type * from './types';

export const location: Location = {
  async askPermission() {
    const { granted, android } = await requestForegroundPermissionsAsync();
    // On Android people can allow a rough position alone, which may be kilometres away.
    return granted && android?.accuracy !== 'coarse' ? 'granted' : 'denied';
  },
  currentPosition: (milliseconds) =>
    new Promise((resolve, reject) => {
      const timer = setTimeout(() => reject(new Error('No position in time.')), milliseconds);
      getCurrentPositionAsync({ accuracy: Accuracy.Highest })
        .then(resolve, reject)
        .finally(() => clearTimeout(timer));
    }),
};
