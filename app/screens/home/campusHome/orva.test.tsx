/*
 * Opens the same home tab as ORVA and checks both what it offers and what it leaves out.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { appCampusRef } from '@/foundation/refs/cloudRefs';
import { put } from '@/stores/testKit';
import { open } from '../../testKit';
import HomeTabCampusScreen from './HomeTabCampusScreen';

// Replaces the school alone and keeps the other settings real.
jest.mock('@/settings', () => {
  const { settings } = jest.requireActual('@/settings');
  return { settings: { ...settings, school: 'orva_school' } };
});

test('ORVA has a calendar and a board, but neither campuses nor a placement test', async () => {
  await put({ [`${appCampusRef().collection}/north`]: { key: 'north', name: 'North Campus', order: 1 } });
  const { home, opened } = await open(HomeTabCampusScreen);
  await screen.findByText('School Board');
  for (const name of ['Program', 'Calender']) await fireEvent.press(screen.getByText(name));
  expect(opened).toEqual(['PARTNER', 'CALENDER']);
  // The campus has arrived in the store, so its absence from the screen below is the view's choice
  // and not a matter of missing data.
  expect(home.homeCampus).toHaveLength(1);
  for (const name of ['North Campus', 'Register now', 'Holiday', 'Feedback']) {
    expect(screen.queryByText(name)).toBeNull();
  }
});
