import { act, renderHook } from '@testing-library/react-native';
import type { ClassworkAssignment } from '@/foundation/records';
import { AttachButtons } from '@/foundation/tables/buttonTables';
import { cloud, CloudError } from '@/platform/cloud';
import { willPick } from '@/platform/pickers/memory';
import { createStores, StoreProvider } from '@/stores';
import { createNavigation, schoolClass, until, year } from '@/stores/testKit';
import { useOwnWork } from './useOwnWork';

const PHOTOS = AttachButtons[1];
const photo = (name: string) => ({ uri: `data:image/jpeg,${name}`, name, type: 'image/jpeg' });
const work = {
  key: 'essay',
  title: 'The river',
  assignmentKey: 'essay',
  classKey: 'maths',
  termKey: year.key,
} as ClassworkAssignment;

afterEach(() => jest.restoreAllMocks());

function openClass(key: string) {
  const stores = createStores();
  const { student } = stores;
  student.uid = key;
  student.account = { key };
  student.fetchClassManager(schoolClass('maths'), createNavigation());
  return stores;
}

async function openWork(stores: ReturnType<typeof createStores>) {
  const { result, rerender } = await renderHook(() => useOwnWork(work), {
    wrapper: ({ children }) => <StoreProvider value={stores}>{children}</StoreProvider>,
  });
  await act(async () => void (await result.current.load()));
  return {
    current: () => result.current,
    async shown() {
      await rerender(undefined);
      const { attachFiles, note } = result.current.changed;
      return [note, ...attachFiles.map(({ name }) => name)];
    },
  };
}

/** Stops all uploads until the test lets them finish. */
function holdUploads() {
  let finish: (address: string) => void = () => {};
  const upload = jest.spyOn(cloud.files, 'upload').mockReturnValue(new Promise((resolve) => (finish = resolve)));
  return { begun: () => until(() => upload.mock.calls.length > 0), finish: () => finish('https://files.test/page') };
}

test('what a student adds while their work goes up stays for the next time', async () => {
  const page = await openWork(openClass('dara'));
  // The work is handed in while a large photo is still being reduced.
  willPick(photo('page-1.jpg'));
  page.current().attach(PHOTOS);
  page.current().onChangeNote('One page');
  const uploads = holdUploads();
  const submitted = page.current().submit();
  await uploads.begun();

  willPick(photo('page-2.jpg'));
  page.current().attach(PHOTOS);
  page.current().onChangeNote('Two pages');
  await act(async () => {
    uploads.finish();
    expect(await submitted).toBe(false);
  });
  expect(await page.shown()).toEqual(['Two pages', 'page-1.jpg', 'page-2.jpg']);
  expect(page.current().handedIn).toMatchObject({ note: 'One page', attachFiles: [{ name: 'page-1.jpg' }] });
});

test('who comes back to the page while their work goes up finds it handed in', async () => {
  const stores = openClass('bopha');
  const before = await openWork(stores);
  willPick(photo('page-1.jpg'));
  before.current().attach(PHOTOS);
  const uploads = holdUploads();
  const submitted = before.current().submit();
  await uploads.begun();

  const page = await openWork(stores);
  await act(async () => {
    uploads.finish();
    expect(await submitted).toBe(true);
  });
  expect(await page.shown()).toEqual(['', 'page-1.jpg']);
});

test('files keep their names, and the one that failed stays, whatever else is called the same', async () => {
  const stores = openClass('sokha');
  const page = await openWork(stores);
  for (const size of [1, 2]) {
    willPick({ ...photo('image.jpg'), size });
    await act(async () => page.current().attach(PHOTOS));
  }
  jest.spyOn(cloud.files, 'upload').mockRejectedValueOnce(new CloudError('denied'));
  await act(async () => {
    expect(await page.current().submit()).toBe(false);
    await until(() => !!stores.student.studentAssignment.key);
  });
  await page.shown();
  expect(page.current().handedIn.attachFiles).toMatchObject([{ name: 'image.jpg', fileSize: 2 }]);
  expect(page.current().changed.attachFiles).toMatchObject([
    { name: 'image.jpg', downloadUrl: expect.any(String) },
    { name: 'image.jpg', uri: expect.any(String), size: 1 },
  ]);
});

test('work that is not handed in yet is there after a restart, with remark and files, until it is', async () => {
  const before = await openWork(openClass('kosal'));
  willPick(photo('page-1.jpg'));
  await act(async () => before.current().attach(PHOTOS));
  await act(async () => before.current().onChangeNote('One page'));

  const stores = openClass('kosal');
  const page = await openWork(stores);
  expect(await page.shown()).toEqual(['One page', 'page-1.jpg']);
  expect(await stores.outbox.finish()).toContain('Homework: The river');
  await act(async () => expect(await page.current().submit()).toBe(true));
  await page.shown();
  expect(page.current().handedIn).toMatchObject({ note: 'One page', attachFiles: [{ name: 'page-1.jpg' }] });
  expect(await stores.outbox.finish()).toBe('');
});
