import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { storage } from '../storage';
import { windowAtStart } from '../window';
import { ownId } from './ownId';
import type { AppVersion, ReadDeviceInfo, System } from './types';

export type * from './types';

export const system: System = Platform.OS === 'ios' ? 'ios' : 'android';
export const isTablet = Math.min(windowAtStart.width, windowAtStart.height) >= 600;

/** An iPhone whose display reaches around its camera. The status bar of the others is 20 points high. */
export const hasNotch = system === 'ios' && !isTablet && (initialWindowMetrics?.insets.top ?? 0) > 24;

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
