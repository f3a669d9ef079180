import { NavigationContext, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { act, render, waitFor } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { network } from '@/platform/network';
import { comesFirst } from '@/services/turns';
import { Picture } from './Picture';

jest.mock('expo-image', () => ({ Image: jest.fn(() => null) }));
const image = jest.mocked(Image as unknown as (props: { source: unknown; onError?: () => void }) => null);
const address = 'https://files.test/photo.jpg';

/** The navigation of a page that lies below another one. */
function coverablePage() {
  let focus = () => {};
  const isFocused = jest.fn(() => false);
  const addListener = (_event: string, hear: () => void) => {
    focus = hear;
    return () => {};
  };
  const navigation = { isFocused, addListener } as unknown as NavigationProp<ParamListBase>;
  return { isFocused, focus: () => focus(), navigation };
}

beforeEach(() => image.mockClear());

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

test('stored pictures wait for the code of the next page, also for one that fails, and those of the app do not', async () => {
  let fail = () => {};
  const shown = () => image.mock.calls.map(([{ source }]) => source);
  void comesFirst(Promise.allSettled([new Promise((_, reject) => (fail = () => reject(new Error())))]));
  image.mockClear();
  await render(
    <>
      <Picture source={address} size={40} />
      <Picture source={7} size={40} />
    </>,
  );
  expect(shown()).toEqual([7]);
  await act(async () => fail());
  await waitFor(() => expect(shown()).toContain(address));
});

test('a covered page asks for no pictures until it is open again', async () => {
  const { isFocused, focus, navigation } = coverablePage();
  await render(
    <NavigationContext value={navigation}>
      <Picture source={address} size={40} />
    </NavigationContext>,
  );
  expect(image).not.toHaveBeenCalled();
  isFocused.mockReturnValue(true);
  await act(async () => focus());
  expect(image.mock.lastCall?.[0].source).toBe(address);
});
