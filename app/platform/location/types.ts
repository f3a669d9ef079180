export interface DevicePosition {
  readonly coords: { readonly latitude: number; readonly longitude: number; readonly accuracy?: number | null };
  /** An app pretends to be here. Only Android tells. */
  readonly mocked?: boolean;
}

export interface Location {
  /** Asks the person, unless they have answered before. */
  askPermission(): Promise<'granted' | 'denied'>;
  /** Where the device is now, as exactly as it can tell. Fails when it does not know in time. */
  currentPosition(milliseconds: number): Promise<DevicePosition>;
}
