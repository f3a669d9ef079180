import type { ScrollViewProps } from 'react-native';

type OnScroll = NonNullable<ScrollViewProps['onScroll']>;

/**
 * A browser measures nothing on a page that another one covers. What was still scrolling there would take it that it
 * stands at its start, and draw only that after the way back.
 */
export const ignoreWhenHidden =
  (onScroll?: OnScroll): OnScroll =>
  (event) =>
    void (event.nativeEvent.layoutMeasurement.width > 0 && onScroll?.(event));
