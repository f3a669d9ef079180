import { expo } from '../../../app.json';
import { storage } from '../storage';
import { windowAtStart } from '../window';
import { isTabletWindow } from '../window/tablet';
import { ownId } from './ownId';
import type { AppVersion, ReadDeviceInfo, System } from './types';

export type * from './types';

export const system: System = 'web';
export const isTablet = isTabletWindow(windowAtStart);
export const appVersion: AppVersion = { version: expo.version, build: '' };

export const deviceInfo: ReadDeviceInfo = async () => ({
  deviceId: await ownId(storage),
  deviceName: '',
  brand: '',
  model: '',
  system,
  osVersion: '',
  isTablet,
});
