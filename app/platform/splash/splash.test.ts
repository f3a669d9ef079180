/*
 * Loads the module under fake timers, which must be set before the import, since its own timer
 * starts as it loads.
 */
import { hide, preventAutoHideAsync } from 'expo-splash-screen';

jest.mock('expo-splash-screen', () => ({ hide: jest.fn(), preventAutoHideAsync: jest.fn(async () => true) }));

test('the first picture waits for a page, but not for good', async () => {
  jest.useFakeTimers();
  await import('./index');
  expect(preventAutoHideAsync).toHaveBeenCalled();
  expect(hide).not.toHaveBeenCalled();
  jest.runAllTimers();
  expect(hide).toHaveBeenCalled();
});
