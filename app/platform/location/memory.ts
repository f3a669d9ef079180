import type { DevicePosition, Location } from './types';

export type * from './types';

const here: { permission: 'granted' | 'denied'; position: DevicePosition | null } = {
  permission: 'granted',
  position: { coords: { latitude: 11.55, longitude: 104.92 } },
};

/** Moves the device, or changes what it may know. */
export const putDevice = (change: Partial<typeof here>) => void Object.assign(here, change);

export const location: Location = {
  askPermission: async () => here.permission,
  async currentPosition() {
    if (!here.position) throw new Error('No position in time.');
    return here.position;
  },
};
