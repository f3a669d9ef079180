import { withPatience } from '../cloud/patience';
import { type DevicePosition, type Location, notFound, PositionError } from './types';

export * from './types';

const TIME_TO_ANSWER = 10_000;

/** A browser's own time limit begins only when the person has answered whether the page may know the position. */
const read = (timeout: number, options: PositionOptions): Promise<DevicePosition> =>
  withPatience(
    new Promise((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(
        resolve,
        // What browsers give here is no `Error`.
        (cause) => reject(new PositionError(cause.code === cause.PERMISSION_DENIED ? 'denied' : 'unknown', { cause })),
        { ...options, timeout },
      ),
    ),
    notFound,
    timeout,
  );

export const location: Location = {
  async askPermission() {
    const { state = 'prompt' } = (await navigator.permissions?.query({ name: 'geolocation' })) ?? {};
    if (state !== 'prompt') return state;
    // Browsers ask for the permission only when a position is read. Any position will do.
    return read(TIME_TO_ANSWER, { maximumAge: Infinity }).then(
      () => 'granted',
      ({ code }: PositionError) => (code === 'denied' ? 'denied' : 'granted'),
    );
  },
  currentPosition: (milliseconds) => read(milliseconds, { enableHighAccuracy: true, maximumAge: 0 }),
};
