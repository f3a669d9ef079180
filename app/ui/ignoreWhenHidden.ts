import type { ScrollViewProps } from 'react-native';

type OnScroll = NonNullable<ScrollViewProps['onScroll']>;

/**
 * Browsers report a size of 0 for a list on a covered page. If the list is still scrolling, it would take this for its
 * start, and show only the first rows when the page returns.
 */
export const ignoreWhenHidden =
  (onScroll?: OnScroll): OnScroll =>
  (event) =>
    void (event.nativeEvent.layoutMeasurement.width > 0 && onScroll?.(event));
