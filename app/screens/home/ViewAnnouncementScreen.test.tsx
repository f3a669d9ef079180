/*
 * Opens the announcement page with a reference to a document in the in-memory cloud, and checks
 * what it shows when reading fails, when the item is absent, and which name becomes the title in
 * Khmer.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { cloud, documentRef } from '@/platform/cloud/memory';
import { put } from '@/stores/testKit';
import { open } from '../testKit';
import ViewAnnouncementScreen from './ViewAnnouncementScreen';

const docRef = documentRef('stores/lrd_school/apps_events/fair');

test('an item that could not be read is asked for again; one that the school does not have says so', async () => {
  // Replaces the first read alone. Pressing the button reads from the memory cloud, which holds no
  // such item here.
  jest.spyOn(cloud, 'get').mockResolvedValueOnce({ id: 'fair', fields: null, fromCache: true });
  await open(ViewAnnouncementScreen, { docRef });
  await fireEvent.press(await screen.findByRole('button', { name: 'Try again' }));
  // Once in the bar's title and once in the empty state.
  expect(await screen.findAllByText("There's no content to show right now.")).toHaveLength(2);
});

test.each([
  { nameKh: 'ពិព័រណ៍', khName: 'បុណ្យ', title: 'ពិព័រណ៍' },
  { nameKh: '', khName: 'បុណ្យ', title: 'បុណ្យ', files: 'fair.jpg' },
  { nameKh: null, khName: null, title: 'Fair' },
])('in Khmer the title is $title', async ({ title, ...item }) => {
  // The expected title is split off before storing. The rows show the order nameKh, khName, name,
  // where an empty string is passed over just like null.
  await put({ [docRef.$ref]: { key: 'fair', name: 'Fair', files: null, ...item } });
  await open(ViewAnnouncementScreen, { docRef }, 'kh');
  expect((await screen.findAllByText(title))[0]).toBeTruthy();
});
