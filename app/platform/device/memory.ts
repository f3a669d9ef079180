import type { AppVersion, ReadDeviceInfo, System } from './types';

export type * from './types';

export const system = 'android' as System;
export const isTablet = false as boolean;
export const appVersion: AppVersion = { version: '1.0.0', build: '1' };

export const deviceInfo: ReadDeviceInfo = async () => ({
  deviceId: 'device-of-the-tests',
  deviceName: 'Phone',
  brand: 'Brand',
  model: 'Model',
  system,
  osVersion: '14',
  isTablet,
});
