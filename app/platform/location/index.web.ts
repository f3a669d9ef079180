import type { DevicePosition, Location } from './types';

export type * from './types';

const read = (options: PositionOptions): Promise<DevicePosition> =>
  new Promise((resolve, reject) => navigator.geolocation.getCurrentPosition(resolve, reject, options));

export const location: Location = {
  async askPermission() {
    const { state = 'prompt' } = (await navigator.permissions?.query({ name: 'geolocation' })) ?? {};
    if (state !== 'prompt') return state;
    // Browsers ask for the permission only when a position is read. Any position will do.
    return read({ maximumAge: Infinity, timeout: 5000 }).then(
      () => 'granted',
      (error: GeolocationPositionError) => (error.code === error.PERMISSION_DENIED ? 'denied' : 'granted'),
    );
  },
  currentPosition: (timeout) => read({ enableHighAccuracy: true, maximumAge: 0, timeout }),
};
