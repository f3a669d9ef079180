import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { hostedFilms } from '@/platform/hostedVideo/memory';
import { openedFilms } from '@/platform/video/memory';
import { InlineVideoPlayer } from './InlineVideoPlayer';
import { VideoThumbnailPlayer } from './VideoThumbnailPlayer';

const pressPlay = (index = 0) => fireEvent.press(screen.getAllByRole('button', { name: 'Play video' })[index]!);

test('each film opens over the whole screen; on Android its page does that', async () => {
  const onPress = jest.fn();
  await render(
    <>
      <InlineVideoPlayer downloadUrl="first.mp4" onPress={onPress} />
      <InlineVideoPlayer downloadUrl="second.mp4" onPress={onPress} />
    </>,
  );
  await pressPlay(1);
  expect(openedFilms).toEqual(['second.mp4']);
  expect(onPress).not.toHaveBeenCalled();

  jest.replaceProperty(Platform, 'OS', 'android');
  await pressPlay(0);
  expect(onPress.mock.calls).toEqual([['first.mp4']]);
  expect(openedFilms).toHaveLength(1);
  jest.restoreAllMocks();
});

test('a shared film is a picture until it is pressed, and tells what its player does', async () => {
  const onChangeState = jest.fn();
  await render(<VideoThumbnailPlayer videoId="kite" onChangeState={onChangeState} />);
  expect(hostedFilms.has('kite')).toBe(false);
  await pressPlay();
  await act(async () => hostedFilms.get('kite')?.onChangeState?.('playing'));
  expect(onChangeState).toHaveBeenCalledWith('playing');

  await render(<VideoThumbnailPlayer videoId="river" play />);
  expect(hostedFilms.has('river')).toBe(true);
});

test('in a row that is a button itself, a shared film is no second one', async () => {
  await render(<VideoThumbnailPlayer videoId="kite" disabled />);
  expect(screen.queryByRole('button')).toBeNull();
});
