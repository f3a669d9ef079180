import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { files } from '@/platform/files';
import { sounds } from '@/platform/sound/memory';
import { SoundButton } from './SoundButton';

const button = () => screen.getByRole('button', { name: 'Listen' });
const word = { url: 'https://school.test/river.mp3', filename: 'river', size: 20 };
const fetched = jest.spyOn(files, 'download');

beforeEach(() => (sounds.length = 0));

test('a word is fetched once, and heard once for each press', async () => {
  fetched.mockResolvedValue('file:///river');
  const finishedPlaying = jest.fn();
  const page = await render(<SoundButton {...word} finishedPlaying={finishedPlaying} />);
  await fireEvent.press(button());
  await waitFor(() => expect(sounds).toMatchObject([{ playing: true }]));
  expect(button()).toBeDisabled();
  await act(async () => sounds[0]!.stop('ended'));
  expect(sounds[0]!.released).toBe(true);
  expect(finishedPlaying.mock.calls).toEqual([[true]]);

  jest.spyOn(files, 'addressOf').mockResolvedValue('file:///river');
  await fireEvent.press(button());
  await waitFor(() => expect(sounds).toHaveLength(2));
  expect(fetched).toHaveBeenCalledTimes(1);
  await page.unmount();
  expect(sounds[1]).toMatchObject({ playing: false, released: true });
  expect(finishedPlaying).toHaveBeenCalledTimes(1);
  jest.mocked(files.addressOf).mockRestore();
});

test('a word whose recording is gone, or that has none, plays nothing and can be pressed again', async () => {
  fetched.mockRejectedValue(new Error('404'));
  await render(<SoundButton {...word} />);
  await fireEvent.press(button());
  await screen.rerender(<SoundButton {...word} url="" filename="" />);
  await fireEvent.press(button());
  expect(sounds).toHaveLength(0);
  expect(button()).toBeEnabled();
});
