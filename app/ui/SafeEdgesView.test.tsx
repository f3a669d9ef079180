/*
 * Draws a `SafeEdgesView` within fixed insets and reads back its flattened style. The tests check
 * which insets are added to which padding or margin, and when the view fixes its height.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, type ViewStyle } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { SafeEdgesView } from './SafeEdgesView';
import { Text } from './Text';

const frame = { x: 0, y: 0, width: 844, height: 390 };
/**
 * All four differ, so a mixed-up edge shows in the result.
 */
const insets = { top: 20, right: 3, bottom: 40, left: 7 };

type Props = React.ComponentProps<typeof SafeEdgesView>;

async function layOut(props: Props) {
  await render(
    <SafeAreaProvider initialMetrics={{ frame, insets }}>
      <SafeEdgesView testID="view" {...props}>
        <Text>Grades</Text>
      </SafeEdgesView>
    </SafeAreaProvider>,
  );
  // A function, since the style changes after a layout event and has to be read anew.
  return () => StyleSheet.flatten(screen.getByTestId('view').props.style) as ViewStyle;
}

const padding = ({ paddingTop, paddingRight, paddingBottom, paddingLeft }: ViewStyle) => [
  paddingTop,
  paddingRight,
  paddingBottom,
  paddingLeft,
];

// The numbers are top, right, bottom and left. With "safeTop" a padding of 12 becomes 12 + 20, 12
// + 3, 12 and 12 + 7: the bottom gets no inset.
test.each<[string, Props, number[]]>([
  ['keeps clear of the sides', {}, [0, 3, 0, 7]],
  ['adds to its own padding', { edges: 'safeTop', style: { padding: 12 } }, [32, 15, 12, 19]],
  ['takes the most specific word', { edges: 'safeTop', style: { paddingVertical: 10, paddingTop: 4 } }, [24, 3, 10, 7]],
  ['takes a list of edges', { edges: ['bottom'], style: [{ padding: 1 }, { padding: 2 }] }, [2, 2, 42, 2]],
])('%s', async (_, props, expected) => {
  const style = await layOut(props);
  expect(padding(style())).toEqual(expected);
});

test('adds the room to its margins when asked', async () => {
  const style = await layOut({ edges: 'safe', mode: 'margin', style: { margin: 1, padding: 5 } });
  expect(style()).toMatchObject({ padding: 5, marginTop: 21, marginRight: 4, marginBottom: 41, marginLeft: 8 });
});

test('keeps its first height, unless its content may grow', async () => {
  const laidOut = { nativeEvent: { layout: { height: 64 } } };
  const style = await layOut({});
  expect(style().height).toBeUndefined();
  await fireEvent(screen.getByTestId('view'), 'layout', laidOut);
  expect(style().height).toBe(64);

  // Otherwise two views would have the same test ID, and the search for it would fail.
  await screen.unmount();
  // An `onLayout` from the caller is what leaves the height open.
  const grown = await layOut({ onLayout: () => {} });
  await fireEvent(screen.getByTestId('view'), 'layout', laidOut);
  expect(grown().height).toBeUndefined();
});
