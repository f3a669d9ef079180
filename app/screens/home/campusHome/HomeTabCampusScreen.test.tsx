/*
 * Opens the home tab as KVT, presses its entries one after the other and compares the routes
 * opened, in that order.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { appCampusRef } from '@/foundation/refs/cloudRefs';
import { put } from '@/stores/testKit';
import { open } from '../../testKit';
import HomeTabCampusScreen from './HomeTabCampusScreen';

// The other settings stay real; just the school is replaced, since the menus and sections depend
// on it.
jest.mock('@/settings', () => {
  const { settings } = jest.requireActual('@/settings');
  return { settings: { ...settings, school: 'kestavin_school' } };
});

test('KVT leads to its campuses and to the placement test, and guardians to their children', async () => {
  await put({ [`${appCampusRef().collection}/north`]: { key: 'north', name: 'North Campus', order: 1 } });
  const { student, opened } = await open(HomeTabCampusScreen);
  await screen.findByText('North Campus');
  for (const name of ['North Campus', 'All Campuses', 'Register now', 'Holiday', 'Feedback', 'Sign up now']) {
    await fireEvent.press(screen.getByText(name));
  }
  // The login changes while the screen is open. With both a uid and the type PARENT, the
  // guardians' banner leads to ADD_CHILDREN, no longer to REGISTER_PARENT.
  await act(() => Object.assign(student, { uid: 'p1', loginType: 'PARENT' }));
  await fireEvent.press(await screen.findByText('Student Account'));
  expect(opened).toEqual([
    'VIEW_CAMPUS',
    'LIST_CAMPUS',
    'TESTING',
    'HOLIDAY',
    'FEEDBACK',
    'REGISTER_PARENT',
    'ADD_CHILDREN',
  ]);
});
