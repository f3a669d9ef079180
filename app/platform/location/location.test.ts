import { location, PositionError } from './index.web';

test.each([
  [1, 'denied'],
  [2, 'unknown'],
  [3, 'unknown'],
])('a browser that gives no position for reason %i fails with an error: %s', async (code, reason) => {
  const getCurrentPosition = (_found: unknown, fail: (reason: object) => void) => fail({ code, PERMISSION_DENIED: 1 });
  Object.defineProperty(globalThis, 'navigator', {
    value: { geolocation: { getCurrentPosition } },
    configurable: true,
  });
  const position = location.currentPosition(5000);
  await expect(position).rejects.toBeInstanceOf(PositionError);
  await expect(position).rejects.toMatchObject({ code: reason });
  expect(await location.askPermission()).toBe(reason === 'denied' ? 'denied' : 'granted');
});
