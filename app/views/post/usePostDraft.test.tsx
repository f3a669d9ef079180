import { act, renderHook } from '@testing-library/react-native';
import type { PickedAttachment } from '@/foundation/records';
import { SENT } from '@/foundation/outbox';
import { clearAlerts, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { willPick } from '@/platform/pickers/memory';
import { microphone } from '@/platform/recorder/memory';
import { type PostDraft, usePostDraft } from './usePostDraft';

const device = { id: 'draft', follow: () => () => {}, keep: () => {} };
const photo = (name: string) => ({ uri: `file:///photos/${name}`, name, type: 'image/jpeg' });
const names = (files: readonly { readonly filename: string }[] = []) => files.map(({ filename }) => filename).join(' ');

async function openComposer() {
  clearAlerts();
  microphone.allowed = true;
  const send = jest.fn(async (_text: string, _files: readonly PickedAttachment[]) => SENT);
  const { result } = await renderHook(() => usePostDraft({ send, refused: [], onDone: () => {}, device }));
  return {
    send,
    now: () => result.current,
    async do<Answer>(work: (draft: PostDraft) => Answer) {
      const answers: Awaited<Answer>[] = [];
      await act(async () => void answers.push(await work(result.current)));
      return answers[0];
    },
  };
}

const answer = (text: string) => act(async () => pressAlert(text));

test('the latest photos take the place of those before, and a name that is taken gets a number', async () => {
  const composer = await openComposer();
  willPick(photo('image.jpg'), photo('image.jpg'));
  await composer.do((draft) => draft.onPhoto());
  expect(names(composer.now().selectedPhotos)).toBe('image.jpg image-2.jpg');
  await composer.do((draft) => draft.onPhoto());
  expect(composer.now().selectedPhotos).toHaveLength(2);
  willPick(photo('camera.jpg'));
  await composer.do((draft) => draft.onCamera());
  expect(names(composer.now().selectedPhotos)).toBe('camera.jpg');
});

test('a recording is counted in whole seconds, and recorded again only after a question', async () => {
  const composer = await openComposer();
  await composer.do((draft) => draft.onMicrophone());
  await composer.do(() => microphone.speak(2.9));
  expect(composer.now()).toMatchObject({ isRecording: true, recordSecs: 2, recordedVoice: null });
  await composer.do((draft) => draft.onMicrophone());
  const note = composer.now().recordedVoice;
  expect(note).toMatchObject({ type: 'audio', fileType: 'acc', filename: expect.stringMatching(/^\d{18}\.aac$/) });

  await composer.do((draft) => void draft.onMicrophone());
  await answer('No');
  expect(composer.now()).toMatchObject({ isRecording: false, recordedVoice: note });
  await composer.do((draft) => void draft.onMicrophone());
  await answer('Again');
  expect(composer.now()).toMatchObject({ isRecording: true, recordedVoice: null });
  await composer.do(() => microphone.speak(1));
  // Sending the post ends the recording.
  expect(await composer.do((draft) => draft.post())).toBe(true);
  expect(composer.send).toHaveBeenCalledWith('', [expect.objectContaining({ type: 'audio' })]);
});

test('without a microphone the composer says why', async () => {
  const composer = await openComposer();
  microphone.allowed = false;
  await composer.do((draft) => draft.onMicrophone());
  expect(composer.now().isRecording).toBe(false);
  expect(shownAlerts).toMatchObject([{ title: expect.stringContaining('microphone') }]);
});

test('blanks alone are no post; a photo that is still being made small is', async () => {
  const composer = await openComposer();
  await composer.do((draft) => draft.setDiscussion(' '));
  expect(await composer.do((draft) => draft.post())).toBe(false);
  expect(composer.send).not.toHaveBeenCalled();
  willPick(photo('a.jpg'));
  await composer.do((draft) => {
    void draft.onPhoto();
    return draft.post();
  });
  expect(composer.send).toHaveBeenCalledWith(' ', [expect.objectContaining({ filename: 'a.jpg' })]);
});
