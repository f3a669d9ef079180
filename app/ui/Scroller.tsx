import { type Ref, useRef } from 'react';
import { type LayoutChangeEvent, Platform, ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';
import { ACCENT } from './accent';
import { useBottomRoom } from './bottomRoom';
import { TouchesBelow, useTouches } from './Late';
import { SightOfFields, useSight } from './lineInSight';
import { FOCUSABLE } from './pageFocus';

interface Props extends ScrollViewProps {
  /** The height at the bottom that is covered. The default is that of the tab bar and the window's edge. */
  covered?: number;
  ref?: Ref<ScrollView>;
}

/** Everything that scrolls down. The content ends above what covers the bottom. */
export function Scroller(props: Props) {
  const { touches, hearing, look } = useTouches();
  const { sight, hearing: seeing } = useSight(props);
  const { contentContainerStyle, ...scrolling } = useScrolling(props);
  return (
    <TouchesBelow value={touches}>
      <SightOfFields value={sight}>
        <ScrollView {...hearing} {...scrolling} {...seeing} contentContainerStyle={[contentContainerStyle, look]} />
      </SightOfFields>
    </TouchesBelow>
  );
}

/** Makes a `Scroller` of another kind of `ScrollView`. */
export function useScrolling({ covered, ...props }: Props): Props {
  const bottom = useBottomRoom();
  const room = covered ?? bottom;
  const { paddingVertical = 24, paddingBottom = paddingVertical } =
    StyleSheet.flatten(props.contentContainerStyle) ?? {};
  return {
    keyboardShouldPersistTaps: 'handled',
    ...useKeys(props),
    style: [styles.scroller, clearOf(room), props.style],
    contentContainerStyle: [props.contentContainerStyle, { paddingBottom: room + Number(paddingBottom) }],
  };
}

/**
 * For browsers: a field that gets the focus is scrolled into view, and must not end up behind what covers the bottom.
 */
const clearOf = (bottom: number): object => ({ scrollPaddingBottom: bottom });

/**
 * Keys scroll what has the focus or contains it. So in browsers a mere text has to take the focus itself. Takes all
 * properties of the `ScrollView`, since a later `onLayout` or `onContentSizeChange` would replace those from here.
 */
export function useKeys<Props extends ScrollViewProps>(props: Props): Props {
  const { onLayout, onContentSizeChange, stickyHeaderIndices: [held = -1] = [] } = props;
  const box = useRef<HTMLElement>(null);
  const look = () => {
    const { current } = box;
    if (!current) return;
    const scrolls = current.scrollHeight > current.clientHeight || current.scrollWidth > current.clientWidth;
    const isText = scrolls && !current.querySelector(FOCUSABLE);
    // With -1 it takes the focus at a click, which keys then scroll. It has none as long as all of it is in sight:
    // otherwise a window that opens would give it the focus, and not its first button.
    if (scrolls || current.hasAttribute('tabindex')) current.tabIndex = isText ? 0 : -1;
    // On the way up, what gets the focus must not end up behind the part that stays on top.
    const top = current.firstElementChild?.children[held];
    if (top) current.style.scrollPaddingTop = `${top.clientHeight}px`;
  };
  if (Platform.OS !== 'web') return props;
  return {
    ...props,
    onLayout(event: LayoutChangeEvent & { nativeEvent: { target: HTMLElement } }) {
      box.current = event.nativeEvent.target;
      look();
      onLayout?.(event);
    },
    onContentSizeChange(width: number, height: number) {
      look();
      onContentSizeChange?.(width, height);
    },
  };
}

const styles = StyleSheet.create({
  // Within the box, since its edges are often those of the window.
  scroller: { outlineColor: ACCENT, outlineOffset: -3 },
});
