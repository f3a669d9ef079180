import { type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { Icon } from './Icon';
import { driver } from './motion';
import { useBottomRoom } from './Page';
import { Text } from './Text';

export interface SnackbarHandle {
  show(text: string): void;
}

const STAY = 2500;

/** Tells for a moment that something went well. */
export function Snackbar({ ref }: { ref: Ref<SnackbarHandle> }) {
  const bottom = useBottomRoom();
  const [text, setText] = useState('');
  const [opacity] = useState(() => new Animated.Value(0));
  useImperativeHandle(ref, () => ({ show: setText }));
  useEffect(() => {
    if (!text) return;
    const fadeTo = (toValue: number) => Animated.timing(opacity, { toValue, duration: 180, ...driver });
    const showing = Animated.sequence([fadeTo(1), Animated.delay(STAY), fadeTo(0)]);
    showing.start(({ finished }) => finished && setText(''));
    return () => showing.stop();
  }, [text, opacity]);
  return (
    // Screen readers only tell what comes into a place that they know.
    <Animated.View role="status" style={[styles.bar, { opacity, bottom: bottom + 90 }]}>
      {text ? (
        <>
          <Icon name="check" size={20} color={THEME.WHITE} />
          <Text color={THEME.WHITE}>{text}</Text>
        </>
      ) : null}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 12,
    paddingHorizontal: 20,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.TEXT,
    boxShadow: SURFACES.floating.boxShadow,
    pointerEvents: 'none',
  },
});
