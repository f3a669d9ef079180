import { Accuracy, getCurrentPositionAsync, requestForegroundPermissionsAsync } from 'expo-location';
import type { Location } from './types';

export type * from './types';

export const location: Location = {
  askPermission: async () => ((await requestForegroundPermissionsAsync()).granted ? 'granted' : 'denied'),
  currentPosition: (milliseconds) =>
    new Promise((resolve, reject) => {
      const timer = setTimeout(() => reject(new Error('No position in time.')), milliseconds);
      getCurrentPositionAsync({ accuracy: Accuracy.Highest })
        .then(resolve, reject)
        .finally(() => clearTimeout(timer));
    }),
};
