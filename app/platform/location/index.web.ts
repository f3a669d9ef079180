import type { DevicePosition, Location } from './types';

export type * from './types';

const read = (options: PositionOptions): Promise<DevicePosition> =>
  new Promise((resolve, reject) => navigator.geolocation.getCurrentPosition(resolve, reject, options));

export const location: Location = {
  // A browser asks only when somebody wants a position: any, and at once.
  askPermission: () =>
    read({ maximumAge: Infinity, timeout: 0 }).then(
      () => 'granted',
      (error: GeolocationPositionError) => (error.code === error.PERMISSION_DENIED ? 'denied' : 'granted'),
    ),
  currentPosition: (timeout) => read({ enableHighAccuracy: true, maximumAge: 0, timeout }),
};
