/** The browser is neither Android nor iOS. */
export type System = 'android' | 'ios' | 'web';

/** What the school stores about a device that signs in. What the system does not tell is an empty text. */
export interface DeviceInfo {
  /** Stays the same for as long as the app is installed. */
  readonly deviceId: string;
  readonly deviceName: string;
  readonly brand: string;
  readonly model: string;
  readonly system: System;
  readonly osVersion: string;
  readonly isTablet: boolean;
}

export type ReadDeviceInfo = () => Promise<DeviceInfo>;

export interface AppVersion {
  /** Such as 2.4.1 */
  readonly version: string;
  readonly build: string;
}
