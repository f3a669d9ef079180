import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Platform, Pressable, StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { IMAGES } from '@/foundation/images';
import { haptics } from '@/platform/haptics';
import { ACCENT } from './accent';
import { Animation } from './Animation';
import { SquareIcon } from './SquareIcon';

interface Props {
  /** How wide its waves get while it listens. */
  size?: number;
  disabled?: boolean;
  listening?: boolean;
  /** It was touched, not held. */
  onPress: () => unknown;
  onLongPress: () => unknown;
  /** The finger has left it, after a touch and after a hold. */
  onPressOut: () => unknown;
}

const HOLD = 250;

/** Listens for as long as it is held, by a finger or a key. */
export function MicrophoneButton({ size = 150, disabled, listening = false, ...on }: Props) {
  const [isDown, setDown] = useState(false);
  const isHeld = useRef(false);

  const hold = useEffectEvent(() => {
    isHeld.current = true;
    haptics.pulse();
    on.onLongPress();
  });
  useEffect(() => {
    if (!isDown) return;
    isHeld.current = false;
    const timer = setTimeout(() => hold(), HOLD);
    return () => clearTimeout(timer);
  }, [isDown]);

  function press() {
    // A browser reports a press after a hold too.
    if (isHeld.current) isHeld.current = false;
    else {
      haptics.pulse();
      on.onPress();
    }
  }
  return (
    <View style={[styles.room, { width: size, height: size }, disabled && !listening && styles.disabled]}>
      <Animation source={LottieAnimations.RECORDING} loop playing={listening} size={size} style={styles.waves} />
      <Pressable
        role="button"
        aria-label="Hold to speak"
        // A hold disables it in some exercises, and its release must still be told.
        disabled={disabled && !isDown}
        onPress={press}
        onPressIn={() => setDown(true)}
        onPressOut={() => {
          setDown(false);
          on.onPressOut();
        }}
        // Without one, browsers open their own menu under a finger that stays.
        onLongPress={() => {}}
        cancelable={false}
        pressRetentionOffset={size}
        {...atOnce}
        style={[styles.button, { width: size / 2, height: size / 2 }]}
      >
        <SquareIcon source={IMAGES.MICROPHONE} size={(32 * size) / 150} />
      </Pressable>
    </View>
  );
}

/** Browsers wait a moment before they tell of a touch. */
const atOnce: object | false = Platform.OS === 'web' && { delayPressIn: 0 };

const styles = StyleSheet.create({
  room: { alignSelf: 'center', alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 75,
    outlineColor: ACCENT,
    userSelect: 'none',
  },
  waves: { position: 'absolute' },
  disabled: { opacity: 0.65 },
});
