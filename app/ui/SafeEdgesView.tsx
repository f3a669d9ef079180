import { useState } from 'react';
import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { type Edge, useSafeAreaInsets } from 'react-native-safe-area-context';

const sets = {
  safeTop: ['top', 'left', 'right'],
  safeBottom: ['bottom', 'left', 'right'],
  safe: ['top', 'right', 'bottom', 'left'],
} as const satisfies Record<string, readonly Edge[]>;

/** Pass this as `onLayout` for content that may still grow. Otherwise the view keeps its first height. */
export const mayGrow = () => {};

interface Props extends ViewProps {
  /** The edges at which room is left: a list, or the name of a set. The default is left and right. */
  edges?: keyof typeof sets | readonly Edge[];
  /** Whether the room is added to the margin or the padding. */
  mode?: 'margin' | 'padding';
}

/** How styles name each edge, alone and together with the opposite one. */
const words = {
  top: ['Top', 'Vertical'],
  right: ['Right', 'Horizontal'],
  bottom: ['Bottom', 'Vertical'],
  left: ['Left', 'Horizontal'],
} as const;

/** Keeps its content away from notches and rounded corners, and stays as high as it was at first. */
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
