import { type DevicePosition, type Location, PositionError } from './types';

export * from './types';

const read = (options: PositionOptions): Promise<DevicePosition> =>
  new Promise((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(
      resolve,
      // What browsers give here is no `Error`.
      (cause) => reject(new PositionError(cause.code === cause.PERMISSION_DENIED ? 'denied' : 'unknown', { cause })),
      options,
    ),
  );

export const location: Location = {
  async askPermission() {
    const { state = 'prompt' } = (await navigator.permissions?.query({ name: 'geolocation' })) ?? {};
    if (state !== 'prompt') return state;
    // Browsers ask for the permission only when a position is read. Any position will do.
    return read({ maximumAge: Infinity, timeout: 5000 }).then(
      () => 'granted',
      ({ code }: PositionError) => (code === 'denied' ? 'denied' : 'granted'),
    );
  },
  currentPosition: (timeout) => read({ enableHighAccuracy: true, maximumAge: 0, timeout }),
};
