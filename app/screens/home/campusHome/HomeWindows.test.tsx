/*
 * Checks the windows at the start against a cloud and a storage in memory: the question for the
 * language, then the popup with its picture, and the computed size of that picture. The timers are
 * real, so the waiting times have to be longer than the pauses in the code.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appAnnouncementRef } from '@/foundation/refs/cloudRefs';
import { cloud, school } from '@/platform/cloud/memory';
import { getLanguage, setLanguage } from '@/services/appStorage';
import { storage } from '@/platform/storage/memory';
import { put } from '@/stores/testKit';
import * as pictures from '@/ui/Picture';
import { open } from '../../testKit';
import { HomeWindows } from './HomeWindows';
import { popupSize } from './popupPicture';

const fair = {
  key: 'fair',
  name: 'Science Fair',
  isShow: true,
  created_at: new Date(),
  updated_at: new Date(),
  files: [{ downloadUrl: 'https://school.test/o/fair.jpg' }],
};

beforeEach(async () => {
  school.startOver({});
  // Without these entries the device counts as new, whatever an earlier test has stored.
  await storage.remove('NEW_ANNOUNCEMENT', 'TREVOLK_CLOUD_LANGUAGE');
  // `HomeWindows` asks for the announcement only after a user is reported, so somebody has to be
  // signed in.
  await cloud.accounts.signUp(`${Math.random()}@school.test`, 'classroom');
  await put({ [`${appAnnouncementRef().collection}/fair`]: fair });
  jest.spyOn(pictures, 'fetchPictures').mockResolvedValue(true);
});
afterEach(() => jest.restoreAllMocks());

const popup = () => screen.queryByRole('img', { name: 'Science Fair' });

test('a new device is asked for its language; without an answer it speaks English, then the news pop up', async () => {
  await open(HomeWindows);
  await fireEvent.press(await screen.findByRole('button', { name: 'Close' }));
  expect(popup()).toBeNull();
  // Closing the question starts a pause of 500 ms, after which English is stored and the
  // announcement is fetched.
  await waitFor(() => expect(popup()).toBeTruthy(), { timeout: 3000 });
  expect(await getLanguage()).toBe('en');
});

test('what popped up goes by itself and does not come again', async () => {
  await setLanguage('en');
  const { home } = await open(HomeWindows);
  await waitFor(() => expect(popup()).toBeTruthy());
  // The popup stays for 6000 ms, so the limit has to be above that.
  await waitFor(() => expect(popup()).toBeNull(), { timeout: 7000 });
  expect(home.newAnnouncements).toBeNull();
  await act(() => home.fetchNewAnnouncement());
  expect(popup()).toBeNull();
});

test('without its picture nothing pops up', async () => {
  jest.mocked(pictures.fetchPictures).mockResolvedValue(false);
  await setLanguage('en');
  const { home } = await open(HomeWindows);
  await waitFor(() => expect(home.newAnnouncements?.key).toBe('fair'));
  // Once for the small copy and once for the original. Before the second attempt a missing popup
  // would prove nothing.
  await waitFor(() => expect(pictures.fetchPictures).toHaveBeenCalledTimes(2));
  expect(popup()).toBeNull();
});

// The picture is half as high as wide. Upright: 390 - 30 = 360 wide, so 180 high. Lying: (768 -
// 30) / 1.5 = 492 high, so 984 wide, which is still within 1024 - 30 = 994.
test.each([
  ['upright', { width: 390, height: 844 }, { width: 360, height: 180 }],
  ['lying', { width: 1024, height: 768 }, { width: 984, height: 492 }],
])('how large a picture is in a window that is %s', (_case, window, expected) => {
  expect(popupSize({ width: 1200, height: 600 }, window)).toEqual(expected);
});

test('a tall picture fits in', () => {
  // A width of 360 would make it 1440 high, so the height limit applies: 844 - 30 = 814.
  expect(popupSize({ width: 500, height: 2000 }, { width: 390, height: 844 }).height).toBe(814);
});
