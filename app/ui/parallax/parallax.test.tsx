import { render, screen } from '@testing-library/react-native';
import { Animated, StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Text } from '../Text';
import { barFades, pictureMoves } from './moves';
import { ParallaxHeaderScrollView } from './ParallaxHeaderScrollView';

const phone = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 47, right: 0, bottom: 34, left: 0 } };

test.each([
  // Each is pulled down by the header's height, at rest, half visible, fully visible, and scrolled by the header's
  // height.
  [-400, { translateY: 200, scale: 2, opacity: 0 }],
  [0, { translateY: 0, scale: 1, opacity: 0 }],
  [130, { translateY: -43.3, scale: 1, opacity: 0.5 }],
  [200, { translateY: -66.7, scale: 1, opacity: 1 }],
  [400, { translateY: -133.3, scale: 1, opacity: 1 }],
])('scrolled by %i, a header of 400 under a bar of 100 looks so', (at, expected) => {
  const scrolled = new Animated.Value(at);
  const [{ translateY }, { scale }] = pictureMoves(scrolled, 400).transform;
  const now = (value: object) => Number(Number(JSON.stringify(value)).toFixed(1));
  const { opacity } = barFades(scrolled, 400, 100);
  expect({ translateY: now(translateY), scale: now(scale), opacity: now(opacity) }).toEqual(expected);
});

const show = (props: React.ComponentProps<typeof ParallaxHeaderScrollView>) =>
  render(
    <SafeAreaProvider initialMetrics={phone}>
      <ParallaxHeaderScrollView {...props} />
    </SafeAreaProvider>,
  );

test('a page has its header, its bar and its content; without a picture, the content alone', async () => {
  const page = {
    navBarTitle: 'Event',
    navBarView: { Left: <Text>Logo</Text> },
    headerView: <Text>Header</Text>,
    children: <Text>Content</Text>,
  };
  await show(page);
  for (const text of ['Event', 'Logo', 'Header', 'Content']) expect(screen.getByText(text)).toBeTruthy();
  await screen.unmount();
  await show({ ...page, backgroundSource: null });
  expect(screen.getByText('Content')).toBeTruthy();
  for (const text of ['Event', 'Logo', 'Header']) expect(screen.queryByText(text)).toBeNull();
});

test('room above the left icon is the whole bar’s', async () => {
  await show({ leftIcon: { label: 'Menu' }, headerStyle: [{ paddingTop: 4 }, { paddingTop: 10, margin: 1 }] });
  const icon = StyleSheet.flatten(screen.getByRole('button', { name: 'Menu' }).parent?.props.style);
  const bar = StyleSheet.flatten(screen.getByRole('button', { name: 'Menu' }).parent?.parent?.props.style);
  expect([icon.margin, icon.paddingTop, bar.paddingTop]).toEqual([1, undefined, 57]);
});
