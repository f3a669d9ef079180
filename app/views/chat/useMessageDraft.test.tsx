import { act, renderHook } from '@testing-library/react-native';
import type { SendResult } from '@/foundation/records';
import { willPick } from '@/platform/pickers/memory';
import { useMessageDraft } from './useMessageDraft';

const photo = (name: string) => ({ uri: `file:///photos/${name}`, name, type: 'image/jpeg' });

/** A room whose messages are answered when the test says so. */
async function openRoom() {
  let answer: (result: SendResult) => void = () => {};
  const send = jest.fn(() => new Promise<SendResult>((resolve) => (answer = resolve)));
  const onUnsent = jest.fn();
  const { result, unmount } = await renderHook(() => useMessageDraft({ send, onUnsent }));
  return {
    send,
    onUnsent,
    close: unmount,
    now: () => result.current,
    do: (work: (draft: ReturnType<typeof useMessageDraft>) => unknown) =>
      act(async () => void (await work(result.current))),
    answer: (outcome: SendResult) => act(async () => answer(outcome)),
  };
}

test('a message that fails comes back before what was written since', async () => {
  const room = await openRoom();
  await room.do((draft) => draft.onSendChat());
  expect(room.send).not.toHaveBeenCalled();

  willPick(photo('a.jpg'));
  await room.do((draft) => draft.onPhoto());
  await room.do((draft) => draft.setChatText('Are you there?'));
  await room.do((draft) => draft.onSendChat());
  expect(room.now()).toMatchObject({ chatText: '', selectedPhotos: [] });
  await room.do((draft) => draft.setChatText('Hello?'));
  await room.answer({ sent: false, failedFiles: [] });
  expect(room.now()).toMatchObject({ chatText: 'Are you there? Hello?', selectedPhotos: [{ filename: 'a.jpg' }] });
});

test('only the photos that did not go up come back', async () => {
  const room = await openRoom();
  willPick(photo('a.jpg'), photo('b.jpg'));
  await room.do((draft) => draft.onPhoto());
  willPick(photo('c.jpg'));
  await room.do((draft) => draft.onCamera());
  expect(room.now().selectedPhotos).toHaveLength(3);
  await room.do((draft) => draft.onSendChat());
  await room.answer({ sent: true, failedFiles: ['b.jpg'] });
  expect(room.now()).toMatchObject({ chatText: '', selectedPhotos: [{ filename: 'b.jpg' }] });
});

test('what fails after the room was closed is handed on', async () => {
  const room = await openRoom();
  await room.do((draft) => draft.setChatText(' '));
  await room.do((draft) => draft.onSendChat());
  await room.close();
  await room.answer({ sent: false, failedFiles: [] });
  expect(room.onUnsent).toHaveBeenCalledWith({ text: ' ', files: [] });
});
