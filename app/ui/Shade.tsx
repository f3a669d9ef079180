import { StyleSheet, View } from 'react-native';
import { strings } from '@/foundation/translator';
import { Touchable } from './Touchable';

interface Props {
  /** Closes the window. Without it, the shade only covers the page. */
  onPress?: () => unknown;
  /** The window has no other button that closes it. */
  isButton: boolean;
  color: string;
}

/**
 * Covers the page around a window, and closes it when pressed. It comes after the window, so that keys and screen
 * readers reach it last.
 */
export function Shade({ onPress, isButton, color }: Props) {
  const style = [styles.shade, { backgroundColor: color }];
  // Not a `PressArea`: in browsers keys that leave the first or last button of the window would lead to it.
  if (!isButton || !onPress) {
    return <View aria-hidden onStartShouldSetResponder={() => true} onResponderRelease={onPress} style={style} />;
  }
  return <Touchable aria-label={strings('close')} onPress={onPress} style={style} />;
}

const styles = StyleSheet.create({
  // Its ring is drawn at the edges of the window.
  shade: { ...StyleSheet.absoluteFill, zIndex: -1, outlineOffset: -6 },
});
