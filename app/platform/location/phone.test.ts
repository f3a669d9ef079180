import { location } from './index';

const mockPhone = { permission: {}, switchOn: async () => {} };
jest.mock('expo-location', () => ({
  Accuracy: {},
  requestForegroundPermissionsAsync: async () => ({ granted: true, ...mockPhone.permission }),
  enableNetworkProviderAsync: () => mockPhone.switchOn(),
  async getCurrentPositionAsync({ mayShowUserSettingsDialog = true }) {
    if (mayShowUserSettingsDialog) await mockPhone.switchOn();
    return { coords: { latitude: 11.55, longitude: 104.92 } };
  },
}));

test.each([
  [{ android: { accuracy: 'fine' } }, 'granted'],
  [{ android: { accuracy: 'coarse' } }, 'denied'],
  [{ ios: { accuracy: 'full' } }, 'granted'],
  [{ ios: { accuracy: 'reduced' } }, 'denied'],
])('a phone that may tell %j of its position: %s', async (permission, answer) => {
  mockPhone.permission = permission;
  expect(await location.askPermission()).toBe(answer);
});

test('whoever takes a while to switch the position on gets one, and so does a phone that has another way', async () => {
  jest.useFakeTimers();
  mockPhone.switchOn = () => new Promise((resolve) => setTimeout(resolve, 20_000));
  const position = location.currentPosition(5000);
  await jest.runAllTimersAsync();
  expect(await position).toMatchObject({ coords: { latitude: 11.55 } });
  mockPhone.switchOn = () => Promise.reject(new Error('Location settings are not satisfied'));
  expect(await location.currentPosition(5000)).toMatchObject({ coords: { latitude: 11.55 } });
  jest.useRealTimers();
});
