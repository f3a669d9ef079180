export interface DevicePosition {
  readonly coords: { readonly latitude: number; readonly longitude: number; readonly accuracy?: number | null };
  /** The position is faked by another app. Only Android tells. */
  readonly mocked?: boolean;
}

export interface Location {
  /** Asks the person, unless they have already answered. */
  askPermission(): Promise<'granted' | 'denied'>;
  /** Where the device is now, as exactly as it can tell. Fails when it does not know in time. */
  currentPosition(milliseconds: number): Promise<DevicePosition>;
}
