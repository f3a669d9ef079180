import { useEffect, useState } from 'react';
import { Animated, Easing, type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { strings } from '@/foundation/translator';
import { ACCENT, ACCENT_TINT } from './accent';
import { driver } from './motion';

/** A moving line at the lower edge of its parent, for when sending takes a while. */
export function BusyLine() {
  const [width, setWidth] = useState(0);
  const [along] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const running = Animated.loop(
      Animated.timing(along, { toValue: 1, duration: 1200, easing: Easing.inOut(Easing.ease), ...driver }),
    );
    running.start();
    return () => running.stop();
  }, [along]);
  const translateX = along.interpolate({ inputRange: [0, 1], outputRange: [-width / 3, width] });
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width);
  return (
    <View accessible role="progressbar" aria-label={strings('loading')} onLayout={onLayout} style={styles.line}>
      <Animated.View style={[styles.part, { width: width / 3, transform: [{ translateX }] }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    position: 'absolute',
    right: 12,
    bottom: 0,
    left: 12,
    height: 2,
    overflow: 'hidden',
    backgroundColor: ACCENT_TINT,
  },
  part: { height: 2, backgroundColor: ACCENT },
});
