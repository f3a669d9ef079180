import { location, PositionError } from './index.web';

const browserWith = (getCurrentPosition: (found: unknown, fail: (reason: object) => void) => void) =>
  Object.defineProperty(globalThis, 'navigator', {
    value: { geolocation: { getCurrentPosition } },
    configurable: true,
  });

test.each([
  [1, 'denied'],
  [2, 'unknown'],
  [3, 'unknown'],
])('a browser that gives no position for reason %i fails with an error: %s', async (code, reason) => {
  browserWith((_found, fail) => fail({ code, PERMISSION_DENIED: 1 }));
  const position = location.currentPosition(5000);
  await expect(position).rejects.toBeInstanceOf(PositionError);
  await expect(position).rejects.toMatchObject({ code: reason });
  expect(await location.askPermission()).toBe(reason === 'denied' ? 'denied' : 'granted');
});

test('a browser that never answers is not waited for', async () => {
  jest.useFakeTimers();
  browserWith(() => {});
  const position = expect(location.currentPosition(5000)).rejects.toMatchObject({ code: 'unknown' });
  const permission = location.askPermission();
  await jest.runAllTimersAsync();
  await position;
  // The person may still answer while the position is read.
  expect(await permission).toBe('granted');
  jest.useRealTimers();
});
