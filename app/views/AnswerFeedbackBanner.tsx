import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { LottieAnimations } from '@/foundation/animations';
import { logFailure } from '@/foundation/log';
import { SOUNDS } from '@/foundation/sounds';
import { THEME } from '@/foundation/theme';
import { haptics } from '@/platform/haptics';
import { openSound, type Sound } from '@/platform/sound';
import { CORRECT } from '@/ui/accent';
import { Animation } from '@/ui/Animation';
import { column, useColumn } from '@/ui/column';
import { driver } from '@/ui/motion';
import { PhoneBar } from '@/ui/PhoneBar';
import { Text } from '@/ui/Text';

/** Milliseconds between the answer and the sound. */
const PAUSE = 500;
const LARGEST = 60;

interface Props {
  /** Whether the answer was right. */
  success: boolean;
}

/** Tells whether an answer was right, and goes away by itself. The next answer needs another `key`. */
export function AnswerFeedbackBanner({ success }: Props) {
  const { top } = useSafeAreaInsets();
  const unit = Math.min(useColumn().column / 9, LARGEST);
  const isPlaying = useVerdictSound(success);
  const { isDown, translateY } = useSlide(4 * unit + top);
  return (
    <Animated.View
      role="alert"
      style={[
        styles.banner,
        { paddingTop: top, backgroundColor: success ? CORRECT : THEME.COLOR_WRONG, transform: [{ translateY }] },
      ]}
    >
      {isDown && <PhoneBar look="white" />}
      <View style={styles.row}>
        <Animation
          source={success ? LottieAnimations.DONE : LottieAnimations.WRONG}
          playing={isPlaying}
          speed={success ? 1.5 : 2.5}
          size={unit}
        />
        <Text kind="title" role="none" color={THEME.WHITE}>
          {success ? 'Well done!' : 'Try again!'}
        </Text>
      </View>
    </Animated.View>
  );
}

/** Plays the sound for a right or wrong answer, without stopping a recording. Returns whether it has started. */
function useVerdictSound(success: boolean) {
  const [isPlaying, setPlaying] = useState(false);
  useEffect(() => {
    let isShown = true;
    async function play() {
      let sound: Sound | undefined;
      sound = await openSound(SOUNDS[success ? 'success' : 'failed'], () => sound?.release());
      await new Promise((resolve) => setTimeout(resolve, PAUSE));
      if (isShown) setPlaying(true);
      sound.play();
    }
    if (!success) haptics.vibrate(1000);
    play().catch((error) => logFailure('verdict', error));
    return () => void (isShown = false);
  }, [success]);
  return isPlaying;
}

/** Slides down into view and back up again. */
function useSlide(height: number) {
  const [isDown, setDown] = useState(true);
  const [place] = useState(() => new Animated.Value(-height));
  useEffect(() => {
    const spring = { velocity: 3, tension: 2, ...driver };
    const moves = Animated.spring(place, { ...spring, toValue: 0, friction: 8 });
    moves.start(({ finished }) => {
      if (!finished) return;
      setDown(false);
      Animated.spring(place, { ...spring, toValue: -height, friction: 2 }).start();
    });
    return () => place.stopAnimation();
    // The height is only read when the banner appears.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [place]);
  return { isDown, translateY: place };
}

const styles = StyleSheet.create({
  banner: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1, pointerEvents: 'none' },
  row: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 62,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
});
