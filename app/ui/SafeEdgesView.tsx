import { useState } from 'react';
import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { type Edge, useSafeAreaInsets } from 'react-native-safe-area-context';

const sets = {
  safeTop: ['top', 'left', 'right'],
  safeBottom: ['bottom', 'left', 'right'],
  safe: ['top', 'right', 'bottom', 'left'],
} as const satisfies Record<string, readonly Edge[]>;

/** As `onLayout`, for content that may still grow: the view then keeps no height. */
export const mayGrow = () => {};

interface Props extends ViewProps {
  /** The edges that it keeps clear of: a set by its name, or a list. Usually left and right. */
  edges?: keyof typeof sets | readonly Edge[];
  /** Whether the room is added to its margins or, as usual, to its paddings. */
  mode?: 'margin' | 'padding';
}

/** How a style names an edge, and the edge together with the one across. */
const words = {
  top: ['Top', 'Vertical'],
  right: ['Right', 'Horizontal'],
  bottom: ['Bottom', 'Vertical'],
  left: ['Left', 'Horizontal'],
} as const;

/** Keeps its content clear of the window's unsafe edges, and the height that it was first laid out with. */
export function SafeEdgesView({ edges = ['left', 'right'], mode = 'padding', style, ...rest }: Props) {
  const insets = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  const own: ViewStyle = StyleSheet.flatten(style) ?? {};
  const clear: readonly Edge[] = typeof edges === 'string' ? sets[edges] : edges;
  const room = (edge: Edge) => {
    const [one, both] = words[edge];
    const asked = own[`${mode}${one}` as const] ?? own[`${mode}${both}` as const] ?? own[mode];
    return (Number(asked) || 0) + (clear.includes(edge) ? insets[edge] : 0);
  };
  const [top, right, bottom, left] = [room('top'), room('right'), room('bottom'), room('left')];
  return (
    <View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[
        style,
        mode === 'margin'
          ? { marginTop: top, marginRight: right, marginBottom: bottom, marginLeft: left }
          : { paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left },
        height > 0 && { height },
      ]}
      {...rest}
    />
  );
}
