import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { files } from '@/platform/files';
import { sounds } from '@/platform/sound/memory';
import { AudioPlayer } from '../AudioPlayer';
import { SeekAudioPlayer } from '../SeekAudioPlayer';
import { playingTime } from './playingTime';

const fetched = jest.spyOn(files, 'download').mockImplementation(async (_address, path) => `file:///device/${path}`);
const button = (name: string) => screen.getByRole('button', { name });
const ready = () => waitFor(() => expect(screen.getByText(/00:10/)).toBeTruthy());
const latest = () => sounds.at(-1)!;

beforeEach(() => {
  sounds.length = 0;
  fetched.mockClear();
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

test.each([
  [0, '00:00'],
  [65.9, '01:05'],
  [3600, '1:00:00'],
  [3725, '1:02:05'],
  [-0.2, '00:00'],
])('%s seconds read %s', (seconds, text) => expect(playingTime(seconds)).toBe(text));

test('an attached sound is fetched by the first press and heard after the second', async () => {
  const listeningTime = jest.fn();
  await render(<AudioPlayer url="https://school.test/a.mp3" filename="a.mp3" listeningTime={listeningTime} />);
  expect(screen.getByText('00:00')).toBeTruthy();
  expect(fetched).not.toHaveBeenCalled();

  await fireEvent.press(button('Play'));
  await ready();
  expect(latest().playing).toBe(false);
  await fireEvent.press(button('Play'));
  expect(latest().playing).toBe(true);

  latest().position = 4;
  await act(async () => jest.advanceTimersByTime(100));
  expect(screen.getByText('00:06')).toBeTruthy();
  expect(listeningTime.mock.calls).toEqual([[4]]);

  await act(async () => latest().stop('ended'));
  await act(async () => jest.advanceTimersByTime(500));
  expect(button('Play')).toBeTruthy();
  expect(listeningTime).toHaveBeenCalledTimes(1);
});

test('a sound that is on the device waits ready, without a press or a request', async () => {
  const stored = jest.spyOn(files, 'addressOf');
  stored.mockImplementation(async (path) => (path.endsWith('.mp3') ? 'file:///a.mp3' : null));
  await render(<AudioPlayer url="https://school.test/a.mp3" filename="a.mp3" />);
  await ready();
  expect(fetched).not.toHaveBeenCalled();
  stored.mockRestore();
});

test('a sound that can’t be played leaves its bar off', async () => {
  await render(<AudioPlayer url="file:///damaged.mp3" filename="damaged.mp3" />);
  await fireEvent.press(button('Play'));
  await waitFor(() => expect(button('Play')).toBeDisabled());
  expect(screen.getByText('00:00')).toBeTruthy();
});

test('a recording that could not be fetched can be tried again', async () => {
  fetched.mockRejectedValueOnce(new Error('404'));
  await render(<SeekAudioPlayer url="https://school.test/story.mp3" filename="story" />);
  await waitFor(() => expect(button('Try again')).toBeTruthy());
  await fireEvent.press(button('Try again'));
  await ready();
  expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull();
});

test('a jump goes on playing with a single clock, and a bar that goes falls silent', async () => {
  const listeningTime = jest.fn();
  const bar = await render(<SeekAudioPlayer url="file:///b.mp3" filename="b" listeningTime={listeningTime} />);
  await ready();
  latest().position = 1.5;
  await fireEvent.press(button('Play'));
  await act(async () => jest.advanceTimersByTime(100));
  await fireEvent.press(button('3 seconds back'));
  expect(latest()).toMatchObject({ position: -1.5, playing: true });
  await fireEvent.press(button('Pause'));
  await fireEvent.press(button('3 seconds forward'));
  expect(latest()).toMatchObject({ position: 1.5, playing: true });

  listeningTime.mockClear();
  await act(async () => jest.advanceTimersByTime(300));
  expect(listeningTime).toHaveBeenCalledTimes(3);
  await bar.unmount();
  jest.advanceTimersByTime(300);
  expect(listeningTime).toHaveBeenCalledTimes(3);
  expect(latest()).toMatchObject({ playing: false, released: true });

  await render(<SeekAudioPlayer url="file:///c.mp3" filename="c" />);
  await ready();
  await fireEvent.press(button('Play'));
  expect(latest()).toMatchObject({ address: 'file:///c.mp3', playing: true });
});

test('only one sound plays at a time', async () => {
  await render(
    <>
      <SeekAudioPlayer url="file:///b.mp3" filename="b" noSeekButton />
      <SeekAudioPlayer url="file:///c.mp3" filename="c" noSeekButton />
    </>,
  );
  await waitFor(() => expect(screen.getAllByRole('button', { name: 'Play' })).toHaveLength(2));
  const [first, second] = screen.getAllByRole('button', { name: 'Play' });
  await fireEvent.press(first!);
  await fireEvent.press(second!);
  expect(sounds.map(({ playing }) => playing)).toEqual([false, true]);
  expect(screen.getAllByRole('button', { name: 'Play' })).toHaveLength(1);
});
