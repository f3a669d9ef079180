import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { Platform } from 'react-native';
import { storage } from '../storage';
import { windowAtStart } from '../window';
import { isTabletWindow } from '../window/tablet';
import { ownId } from './ownId';
import type { AppVersion, ReadDeviceInfo, System } from './types';

export type * from './types';

export const system: System = Platform.OS === 'ios' ? 'ios' : 'android';
export const isTablet = isTabletWindow(windowAtStart);

export const appVersion: AppVersion = {
  version: Application.nativeApplicationVersion ?? '',
  build: Application.nativeBuildVersion ?? '',
};

const systemId = () => (system === 'ios' ? Application.getIosIdForVendorAsync() : Application.getAndroidId());

export const deviceInfo: ReadDeviceInfo = async () => ({
  deviceId: (await systemId()) || (await ownId(storage)),
  deviceName: Device.deviceName ?? '',
  brand: Device.brand ?? '',
  model: Device.modelName ?? '',
  system,
  osVersion: Device.osVersion ?? '',
  isTablet,
});
