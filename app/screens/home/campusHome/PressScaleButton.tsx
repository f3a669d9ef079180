/*
 * Puts a touchable into an animated view and runs one value to 1 on pressing and back to 0 on
 * release, which sets the scale of that view.
 */
import { useState } from 'react';
import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Touchable, type TouchableProps } from '@/ui/Touchable';
import { PressScaleAnimation } from './PressScaleAnimation';

const { getScaleTransformationStyle, pressInAnimation, pressOutAnimation } = PressScaleAnimation;

/**
 * The two press events are left out, since the button uses them itself. The style goes to the
 * outer view, so a background shrinks along with the content.
 */
interface Props extends Omit<TouchableProps, 'style' | 'onPressIn' | 'onPressOut'> {
  startSize?: number;
  endSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** A button that shrinks a little while it is pressed. */
export function PressScaleButton({ startSize, endSize, style, ...rest }: Props) {
  const [value] = useState(() => new Animated.Value(0));
  return (
    <Animated.View style={[getScaleTransformationStyle(value, startSize, endSize), style]}>
      <Touchable
        {...rest}
        onPressIn={() => pressInAnimation(value)}
        onPressOut={() => pressOutAnimation(value)}
        style={styles.content}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ content: { alignItems: 'center', justifyContent: 'center' } });
