import { render, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { played } from '@/platform/animations/memory';
import { Animation } from './Animation';
import { EmptyState } from './EmptyState';
import { fetchLoader, LottieLoader } from './LottieLoader';

const latest = () => waitFor(() => expect(played.at(-1)).toBeDefined()).then(() => played.at(-1));
const { EMPTYBOX, DUCK, LOADING_TESTING } = LottieAnimations;

beforeEach(() => {
  played.length = 0;
});

test('a loader spins until its animation was fetched for later ones', async () => {
  const { unmount } = await render(<LottieLoader />);
  expect(screen.getByRole('progressbar', { name: 'Loading' })).toBeTruthy();
  await fetchLoader();
  expect(played).toEqual([]);
  await unmount();

  await render(<LottieLoader loop={false} />);
  expect(screen.getByRole('progressbar', { name: 'Loading' })).toBeTruthy();
  expect(await latest()).toMatchObject({ loop: false, shown: 'motion' });
});

test('an empty list says so in its own words or the usual ones, with an animation that plays once', async () => {
  await render(<EmptyState title="" />);
  expect(screen.getByText("There's no content to show right now.")).toBeTruthy();
  expect(screen.getByText('Share lessons with your friends and classmates.')).toBeTruthy();
  expect(await latest()).toMatchObject({ loop: false, data: (await EMPTYBOX()).default });

  await screen.rerender(<EmptyState title="No events" note="For now." lottie={LOADING_TESTING} />);
  expect(screen.getByText('No events')).toBeTruthy();
  const { default: book } = await LOADING_TESTING();
  await waitFor(() => expect(played.at(-1)).toMatchObject({ loop: false, data: book }));
});

test.each([
  [{ loop: true }, 'first'],
  [{ loop: false }, 'last'],
  [{ playing: false }, 'first'],
])('where motion is reduced, %j stands still on its %s picture', async (props, shown) => {
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(true);
  await render(<Animation source={DUCK} {...props} />);
  await waitFor(() => expect(played.at(-1)).toMatchObject({ shown }));
});
