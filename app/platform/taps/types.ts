import type { ViewProps } from 'react-native';

/**
 * Has to be called when something new stands where people may just have tapped, such as a page, a question or a sheet.
 * For a moment, another tap in the place of the last one does nothing, since it was meant for what stood there before.
 */
export type CatchSecondTap = () => void;

/** Properties of the view around all pages, by which phones notice taps. */
export type TapWatcher = Pick<ViewProps, 'onStartShouldSetResponderCapture' | 'onTouchEndCapture'>;
