import { alert } from '@/platform/alerts';
import { openAppSettings } from '@/platform/links';
import { type DevicePosition, location, type PositionError } from '@/platform/location';
import { logFailure } from '@/foundation/log';

const PATIENCE = 5000;
const EARTH_RADIUS_KM = 6371;
const ROUGH_M = 1000;

async function openSettings() {
  if (!(await openAppSettings())) logFailure('cannot open settings', null);
}

/** Leads to the settings where the refusal can be changed, and fails with `denied`. */
function refuse(): never {
  alert('តម្រូវឱ្យមានទីតាំងដើម្បីចុះវត្តមាន', '', [
    { text: 'បោះបង់', style: 'cancel' },
    { text: 'បើក Setting', onPress: () => void openSettings() },
  ]);
  throw 'denied';
}

/** Asks for permission to read the position. */
export async function checkPermission(): Promise<true> {
  return (await location.askPermission()) === 'granted' || refuse();
}

/** Browsers give such a position where people share no exact one, and on many computers. It may be kilometres away. */
export const isRough = ({ coords }: DevicePosition) => (coords.accuracy ?? 0) >= ROUGH_M;

/** Reads the device's position if the person shares it exactly. Otherwise nobody is told, and it is null. */
export async function sharedPosition(): Promise<DevicePosition | null> {
  if ((await location.askPermission()) !== 'granted') return null;
  const position = await location.currentPosition(PATIENCE).catch(() => null);
  return position && isRough(position) ? null : position;
}

/** Reads the device's position. Whoever refuses it is told what to do. On Android, `mocked` tells that an app fakes it. */
export async function getLocation(onPosition?: (position: DevicePosition) => void): Promise<DevicePosition> {
  await checkPermission();
  const position = await location.currentPosition(PATIENCE).catch((error: PositionError) => {
    logFailure('position', error);
    // A browser may have the permission while the device withholds the position from it.
    if (error.code === 'denied') refuse();
    throw error;
  });
  onPosition?.(position);
  return position;
}

const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** Along the surface of the earth. */
export function getDistanceFromLatLonInKm(lat1: number, lon1: number, lat2: number, lon2: number): number {
  const dLat = radians(lat2 - lat1);
  const dLon = radians(lon2 - lon1);
  const a = Math.sin(dLat / 2) ** 2 + Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * Math.sin(dLon / 2) ** 2;
  return EARTH_RADIUS_KM * 2 * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a));
}

export const toCoordinate = (latitude: number | string, longitude: number | string) => ({
  latitude: Number(latitude),
  longitude: Number(longitude),
});
