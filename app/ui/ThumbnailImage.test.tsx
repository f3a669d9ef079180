import { act, render, waitFor } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { cloud } from '@/platform/cloud';
import { Picture } from './Picture';
import { ThumbnailImage } from './ThumbnailImage';

/** The pictures that were loaded: at first and after each change of the address. */
const mockLoads: unknown[] = [];
jest.mock('./Picture', () => {
  const { useEffect } = jest.requireActual<typeof import('react')>('react');
  return {
    Picture: jest.fn(({ source }: { source: unknown }) => {
      useEffect(() => void mockLoads.push(source), [source]);
      return null;
    }),
  };
});
beforeEach(() => void mockLoads.splice(0));
const drawn = () => jest.mocked(Picture).mock.lastCall![0];

const picture = 'https://files.test/o/photo%2Fabc.jpg?token=t1';
const small = 'https://files.test/o/photo%2Fthumbs%2Fabc_200x200.jpg?token=t1';
const found = 'https://files.test/o/photo%2Fthumbs%2Fabc_200x200.jpg?token=t2';

test.each([
  ['missing while the device has the picture itself', { onDevice: true }, [small, picture], 0],
  ['missing at that address', { atAnother: true }, [small, found, picture], 1],
  ['wanted in any case', { onDevice: true, atAnother: true, isForceResize: true }, [small, found, picture], 1],
  ['missing everywhere', {}, [small, picture], 1],
])('a small copy that is %s', async (_what, state, attempts, questions) => {
  const { onDevice, atAnother, isForceResize }: Partial<Record<string, boolean>> = state;
  jest.spyOn(Image, 'getCachePathAsync').mockResolvedValue(onDevice ? '/cache/abc' : null);
  const ask = jest.spyOn(cloud.files, 'addressOf').mockReset();
  if (atAnother) ask.mockResolvedValue(found);
  else ask.mockRejectedValue(new Error('not-found'));
  const onError = jest.fn();

  await render(<ThumbnailImage source={{ uri: picture }} size={200} isForceResize={isForceResize} onError={onError} />);
  for (const address of attempts) {
    await waitFor(() => expect(drawn().source).toBe(address));
    await act(async () => drawn().onError?.());
  }
  expect(drawn().source).toBe(picture);
  expect(onError).toHaveBeenCalledTimes(attempts.length);
  expect(ask).toHaveBeenCalledTimes(questions);
});

test('a small copy that is broken gives way to the picture, though the cloud names its address once more', async () => {
  jest.spyOn(Image, 'getCachePathAsync').mockResolvedValue(null);
  jest.spyOn(cloud.files, 'addressOf').mockResolvedValue(small);
  await render(<ThumbnailImage source={{ uri: picture }} size={200} />);
  for (const loads of [[small], [small, small], [small, small, picture]]) {
    await waitFor(() => expect(mockLoads).toEqual(loads));
    await act(async () => drawn().onError?.());
  }
  expect(mockLoads).toHaveLength(3);
});
