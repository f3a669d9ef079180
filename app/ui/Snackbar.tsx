import { type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { Icon } from './Icon';
import { driver } from './motion';
import { useBottomRoom } from './bottomRoom';
import { Text } from './Text';
import { Touchable } from './Touchable';

export interface SnackbarHandle {
  show(text: string): void;
}

const STAY = 2500;

interface Props {
  /** The text of a button that closes it. */
  action?: string;
  ref: Ref<SnackbarHandle>;
}

/** Shows for a moment that something worked. */
export function Snackbar({ action, ref }: Props) {
  const bottom = useBottomRoom();
  const [text, setText] = useState('');
  const [opacity] = useState(() => new Animated.Value(0));
  useImperativeHandle(ref, () => ({ show: setText }));
  useEffect(() => {
    if (!text) return;
    const fadeTo = (toValue: number) => Animated.timing(opacity, { toValue, duration: 180, ...driver });
    const showing = Animated.sequence([fadeTo(1), Animated.delay(STAY), fadeTo(0)]);
    showing.start(({ finished }) => finished && setText(''));
    return () => {
      showing.stop();
      opacity.setValue(0);
    };
  }, [text, opacity]);
  return (
    // This view is always there, since screen readers only read out changes in a place that they know.
    <Animated.View
      role="status"
      style={[styles.bar, action ? styles.withAction : null, { opacity, bottom: bottom + 90 }]}
    >
      {text ? (
        <>
          <Icon name="check" size={20} color={THEME.WHITE} />
          <Text color={THEME.WHITE} style={styles.text}>
            {text}
          </Text>
          {action && (
            <Touchable hitSlop={10} onPress={() => setText('')} style={styles.action}>
              <Text kind="strong" color={THEME.ACTIVE}>
                {action}
              </Text>
            </Touchable>
          )}
        </>
      ) : null}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    alignSelf: 'center',
    maxWidth: '92%',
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
  withAction: { pointerEvents: 'box-none' },
  text: { flexShrink: 1 },
  action: { paddingHorizontal: 6 },
});
