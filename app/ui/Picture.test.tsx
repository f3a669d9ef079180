import { NavigationContext, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { act, render, waitFor } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { cloud } from '@/platform/cloud/memory';
import { comesFirst } from '@/services/turns';
import { Picture } from './Picture';

jest.mock('expo-image', () => ({ Image: jest.fn(() => null) }));
interface Drawn {
  source: unknown;
  onError?: () => void;
  onLoad?: (event: object) => void;
}
const image = jest.mocked(Image as unknown as (props: Drawn) => null);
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

describe('a picture that did not come', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(async () => {
    await cloud.setLine(true);
    jest.useRealTimers();
  });
  const pause = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  const fail = () => act(async () => image.mock.lastCall?.[0].onError?.());

  test('is fetched again a few times, and then only when the line was lost and is back', async () => {
    await render(<Picture source={address} size={40} />);
    for (let tries = 0; tries < 9; tries++) {
      await fail();
      await pause(60_000);
    }
    image.mockClear();
    await pause(600_000);
    expect(image).not.toHaveBeenCalled();

    await act(() => cloud.setLine(false));
    await pause(5000);
    expect(image).not.toHaveBeenCalled();
    await act(() => cloud.setLine(true));
    await pause(1500);
    expect(image.mock.lastCall?.[0].source).toBe(address);
    await fail();
    image.mockClear();
    await pause(600_000);
    expect(image).not.toHaveBeenCalled();
  });

  test('and was on its way when the line was lost is asked for anew, other than one that is there', async () => {
    await render(<Picture source={address} size={40} />);
    const loseLine = async () => {
      await act(() => cloud.setLine(false));
      await act(() => cloud.setLine(true));
      image.mockClear();
      await pause(1500);
      await pause(1);
    };
    await loseLine();
    expect(image.mock.lastCall?.[0].source).toBe(address);
    await act(async () => image.mock.lastCall?.[0].onLoad?.({ source: { width: 9, height: 9 } }));
    await loseLine();
    expect(image).not.toHaveBeenCalled();
  });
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
