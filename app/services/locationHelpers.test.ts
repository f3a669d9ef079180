/*
 * Runs the position and distance helpers on in-memory platform modules. Before each test the
 * device is put back to a granted permission and a known position, and `putDevice` then changes
 * what a test needs; the alerts and links that follow are read from the lists those modules
 * export.
 */
import { clearAlerts, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { openedLinks } from '@/platform/links/memory';
import { putDevice } from '@/platform/location/memory';
import { getDistanceFromLatLonInKm, getLocation } from './locationHelpers';

beforeEach(() => {
  clearAlerts();
  putDevice({ permission: 'granted', position: { coords: { latitude: 11.55, longitude: 104.92 }, mocked: true } });
});

test('the position comes without a question, and tells when it is made up', async () => {
  const hear = jest.fn();
  const position = await getLocation(hear);
  expect(position).toEqual({ coords: { latitude: 11.55, longitude: 104.92 }, mocked: true });
  expect(hear).toHaveBeenCalledWith(position);
  expect(shownAlerts).toEqual([]);
});

// The first row ends in `checkPermission`, before any position is read. In the second,
// `currentPosition` fails with the code `denied`. Both throw a bare string, hence `toBe`.
test.each([
  ['the person', { permission: 'denied' }],
  ['the device', { position: 'denied' }],
] as const)('a refusal by %s leads to the settings, and to no position', async (_who, device) => {
  jest.spyOn(console, 'warn').mockImplementation();
  // `beforeEach` doesn't empty this shared list.
  openedLinks.length = 0;
  putDevice(device);
  await expect(getLocation()).rejects.toBe('denied');
  expect(shownAlerts).toEqual([{ title: 'តម្រូវឱ្យមានទីតាំងដើម្បីចុះវត្តមាន', text: '' }]);
  pressAlert('បើក Setting');
  expect(openedLinks).toEqual(['settings']);
});

test('a device that does not find itself fails', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  putDevice({ position: 'unknown' });
  await expect(getLocation()).rejects.toThrow('unknown');
  expect(shownAlerts).toEqual([]);
});

test('distances', () => {
  expect(getDistanceFromLatLonInKm(11.55, 104.92, 11.55, 104.92)).toBe(0);
  // 0.009 degrees of latitude are 0.009 × π / 180 × 6371 ≈ 1.0008 km.
  expect(getDistanceFromLatLonInKm(11.55, 104.92, 11.559, 104.92)).toBeCloseTo(1.0, 2);
  // From Phnom Penh to Siem Reap
  expect(getDistanceFromLatLonInKm(11.5564, 104.9282, 13.3633, 103.8564)).toBeCloseTo(232, 0);
});
