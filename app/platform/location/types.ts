export interface DevicePosition {
  readonly coords: { readonly latitude: number; readonly longitude: number; readonly accuracy?: number | null };
  /** The position is faked by another app. Only Android tells. */
  readonly mocked?: boolean;
}

export interface Location {
  /** Asks the person, unless they have already answered. */
  askPermission(): Promise<'granted' | 'denied'>;
  /** Where the device is now, as exactly as it can tell. Fails with a `PositionError`. */
  currentPosition(milliseconds: number): Promise<DevicePosition>;
}

/** The person or the device does not share the position, or the device can't find it in time. */
export class PositionError extends Error {
  constructor(
    readonly code: 'denied' | 'unknown',
    options?: ErrorOptions,
  ) {
    super(code, options);
  }
}

export function notFound(): never {
  throw new PositionError('unknown');
}
