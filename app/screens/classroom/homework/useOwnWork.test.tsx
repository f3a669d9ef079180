import { act, renderHook } from '@testing-library/react-native';
import type { ClassworkAssignment } from '@/foundation/records';
import { AttachButtons } from '@/foundation/tables/buttonTables';
import { cloud } from '@/platform/cloud';
import { willPick } from '@/platform/pickers/memory';
import { createStores, StoreProvider } from '@/stores';
import { createNavigation, schoolClass, until, year } from '@/stores/testing';
import { useOwnWork } from './useOwnWork';

const PHOTOS = AttachButtons[1];
const photo = (name: string) => ({ uri: `data:image/jpeg,${name}`, name, type: 'image/jpeg' });
const work = { key: 'essay', assignmentKey: 'essay', classKey: 'maths', termKey: year.key } as ClassworkAssignment;

test('what a student adds while their work goes up stays for the next time', async () => {
  const stores = createStores();
  const { student } = stores;
  student.uid = 'dara';
  student.account = { key: 'dara' };
  student.fetchClassManager(schoolClass('maths'), createNavigation());
  const { result, rerender } = await renderHook(() => useOwnWork(work), {
    wrapper: ({ children }) => <StoreProvider value={stores}>{children}</StoreProvider>,
  });
  const now = async () => {
    await rerender(undefined);
    const { attachFiles, note } = result.current.changed;
    return [note, ...attachFiles.map(({ name }) => name)];
  };

  // A large photo is still being made small when the work is handed in.
  willPick(photo('page-1.jpg'));
  result.current.attach(PHOTOS);
  result.current.onChangeNote('One page');
  let finish: (address: string) => void = () => {};
  const upload = jest.spyOn(cloud.files, 'upload').mockReturnValue(new Promise((resolve) => (finish = resolve)));
  const submitted = result.current.submit();
  await until(() => upload.mock.calls.length > 0);

  willPick(photo('page-2.jpg'));
  result.current.attach(PHOTOS);
  result.current.onChangeNote('Two pages');
  await act(async () => {
    finish('https://files.test/page-1.jpg');
    expect(await submitted).toBe(false);
  });
  expect(result.current.handedIn).toMatchObject({ note: 'One page', attachFiles: [{ name: 'page-1.jpg' }] });
  expect(await now()).toEqual(['Two pages', 'page-1.jpg', 'page-2.jpg']);
});
