import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Platform, Pressable, StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { IMAGES } from '@/foundation/images';
import { haptics } from '@/platform/haptics';
import { ACCENT } from './accent';
import { Animation } from './Animation';
import { SquareIcon } from './SquareIcon';

interface Props {
  /** The width of the waves that show while it is listening. */
  size?: number;
  disabled?: boolean;
  listening?: boolean;
  /** It was touched, but not held. */
  onPress: () => unknown;
  onLongPress: () => unknown;
  /** The finger was lifted, after a touch or a hold. */
  onPressOut: () => unknown;
}

const HOLD = 250;

/** Listens as long as a finger or a key holds it. */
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
    // Browsers call this after a hold too.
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
        // Some exercises disable the button during a hold, but still have to hear of its end.
        disabled={disabled && !isDown}
        onPress={press}
        onPressIn={() => setDown(true)}
        onPressOut={() => {
          setDown(false);
          on.onPressOut();
        }}
        // Without a handler, browsers open their own menu when a finger rests.
        onLongPress={() => {}}
        cancelable={false}
        pressRetentionOffset={size}
        {...atOnce}
        style={[styles.button, { width: size / 2, height: size / 2 }]}
      >
        <View style={styles.picture}>
          <SquareIcon source={IMAGES.MICROPHONE} size={(32 * size) / 150} />
        </View>
      </Pressable>
    </View>
  );
}

/** Browsers would otherwise report a touch with a delay. */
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
  // An iPhone offers to save a picture on which a finger rests, and the hold would end.
  picture: { pointerEvents: 'none' },
  waves: { position: 'absolute' },
  disabled: { opacity: 0.65 },
});
