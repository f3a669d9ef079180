import { act, renderHook } from '@testing-library/react-native';
import { SENT } from '@/foundation/outbox';
import { loseApp, willPick } from '@/platform/pickers/memory';
import { setPickingField } from '@/services/appStorage';
import { useMessageDraft } from './useMessageDraft';

const device = { id: 'draft', follow: () => () => {}, keep: () => {} };
const photo = (name: string) => ({ uri: `file:///photos/${name}`, name, type: 'image/jpeg' });

test('photos of the library take the place of those before, one of the camera comes to them', async () => {
  const send = jest.fn(async () => SENT);
  const { result } = await renderHook(() => useMessageDraft({ send, refused: [], onDone: () => {}, device }));
  const run = (work: (draft: ReturnType<typeof useMessageDraft>) => unknown) =>
    act(async () => void (await work(result.current)));
  await run((draft) => draft.onSendChat());
  expect(send).not.toHaveBeenCalled();

  for (const names of [['x.jpg'], ['a.jpg', 'b.jpg']]) {
    willPick(...names.map(photo));
    await run((draft) => draft.onPhoto());
  }
  willPick(photo('a.jpg'));
  await run((draft) => draft.onCamera());
  await run((draft) => draft.setChatText(' '));
  await run((draft) => draft.onSendChat());
  const named = (filename: string) => expect.objectContaining({ filename });
  expect(send).toHaveBeenCalledWith(' ', [named('a.jpg'), named('b.jpg'), named('a-2.jpg')]);
  expect(result.current).toMatchObject({ chatText: '', selectedPhotos: [] });
});

test('a photo comes back to its message when the system has closed the app meanwhile', async () => {
  const open = async (id: string) => {
    const props = { send: async () => SENT, refused: [], onDone: () => {}, device: { ...device, id } };
    const { result } = await renderHook(() => useMessageDraft(props));
    await act(async () => {});
    return result.current.selectedPhotos;
  };
  await setPickingField('to Bopha');
  loseApp(photo('page.jpg'));
  expect(await open('to Dara')).toEqual([]);
  expect(await open('to Bopha')).toMatchObject([{ filename: 'page.jpg' }]);
  expect(await open('to Bopha')).toEqual([]);
});
