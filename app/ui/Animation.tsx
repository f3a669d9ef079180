import { type ComponentType, type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { AccessibilityInfo, type DimensionValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { AnimationFile } from '@/foundation/animations';
import { logFailure } from '@/foundation/log';
import { THEME } from '@/foundation/theme';
import { type AnimationData, loadPlayer, type PlayerProps } from '@/platform/animations';
import { untilLineIsFree, whenLineIsFree } from '@/services/turns';
import { untilClosed } from './untilClosed';
import { useTries } from './useTries';

/** Half the width of a phone's window, and no more than that on a tablet. */
export const HALF_WINDOW = Math.min(THEME.VIEW_PORT_WIDTH / 2, 240);

interface Props extends Partial<Pick<PlayerProps, 'loop' | 'speed' | 'fit'>> {
  /** One of `LottieAnimations`. */
  source: AnimationFile;
  /** With `false` the animation stays at its first picture. */
  playing?: boolean;
  /** Width and height of a square animation. For other shapes, set the size in `style`. */
  size?: DimensionValue;
  /** Shown until the animation is loaded, and if that fails. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

interface Ready {
  readonly data: AnimationData;
  readonly Player: ComponentType<PlayerProps>;
  /** The device is set to reduce motion. */
  readonly still: boolean;
}

const fetched = new Map<AnimationFile, Ready>();

/** Whether the animation is loaded and can be shown at once. */
export const isFetched = (source: AnimationFile) => fetched.has(source);

export async function fetchAnimation(source: AnimationFile) {
  await untilLineIsFree();
  const [Player, { default: data }, still] = await Promise.all([
    loadPlayer(),
    source(),
    AccessibilityInfo.isReduceMotionEnabled(),
  ]);
  const ready = { data, Player, still };
  fetched.set(source, ready);
  return ready;
}

/** Screen readers skip animations, since these say nothing beyond the text around them. */
export function Animation({ source, playing = true, size, children, style, ...rest }: Props) {
  const { loop = false, speed = 1, fit = 'contain' } = rest;
  const [latest, setLatest] = useState<Ready>();
  // The former animation stays until the next one is loaded.
  const ready = fetched.get(source) ?? latest;
  const { hasFailed, fail } = useTries(source, !ready);
  const lose = useEffectEvent(fail);
  useEffect(() => {
    if (hasFailed) return;
    let leave = () => {};
    // One that is gone before its turn is not fetched.
    const release = whenLineIsFree(() => {
      const fetching = fetchAnimation(source).catch((error) => logFailure('animation', error));
      leave = untilClosed(fetching, (now) => (now ? setLatest(now) : lose()));
    });
    return () => {
      release();
      leave();
    };
  }, [source, hasFailed]);
  // The last picture of an animation that plays once is the complete one. With a loop it is the first.
  const restingOn = playing && !loop ? 'last' : 'first';
  return (
    <View aria-hidden style={[styles.frame, { width: size, height: size }, style]}>
      {ready ? (
        <ready.Player
          data={ready.data}
          loop={loop}
          speed={speed}
          fit={fit}
          shown={playing && !ready.still ? 'motion' : restingOn}
        />
      ) : (
        children
      )}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' } });
