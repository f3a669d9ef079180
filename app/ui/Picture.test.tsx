import { act, render } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { network } from '@/platform/network';
import { Picture } from './Picture';

jest.mock('expo-image', () => ({ Image: jest.fn(() => null) }));
const image = jest.mocked(Image as unknown as (props: { source: unknown; onError?: () => void }) => null);
const address = 'https://files.test/photo.jpg';

test('a picture that a lost line left out is fetched again when there is one', async () => {
  let tell: (isConnected: boolean) => void = () => {};
  jest.spyOn(network, 'watch').mockImplementation((onChange) => {
    tell = onChange;
    return () => {};
  });
  await render(<Picture source={address} size={40} />);
  await act(async () => image.mock.lastCall?.[0].onError?.());

  image.mockClear();
  await act(async () => tell(false));
  expect(image).not.toHaveBeenCalled();
  await act(async () => tell(true));
  expect(image.mock.lastCall?.[0].source).toBe(address);
});
