import { type DevicePosition, type Location, PositionError } from './types';

export * from './types';

const here: { permission: 'granted' | 'denied'; position: DevicePosition | PositionError['code'] } = {
  permission: 'granted',
  position: { coords: { latitude: 11.55, longitude: 104.92 } },
};

/** Moves the device, or changes what it may know. A code in place of the position is why it has none. */
export const putDevice = (change: Partial<typeof here>) => void Object.assign(here, change);

export const location: Location = {
  askPermission: async () => here.permission,
  async currentPosition() {
    if (typeof here.position === 'string') throw new PositionError(here.position);
    return here.position;
  },
};
