import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { AccessibilityInfo, type DimensionValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { AnimationFile } from '@/foundation/animations';
import { logFailure } from '@/foundation/log';
import { THEME } from '@/foundation/theme';
import { type AnimationData, loadPlayer, type PlayerProps } from '@/platform/animations';
import { untilClosed } from './untilClosed';

/** Half the window on a phone, and no more than a picture needs on a tablet. */
export const HALF_WINDOW = Math.min(THEME.VIEW_PORT_WIDTH / 2, 240);

interface Props extends Partial<Pick<PlayerProps, 'loop' | 'speed' | 'fit'>> {
  /** One of `LottieAnimations`. */
  source: AnimationFile;
  /** False waits on the first picture. */
  playing?: boolean;
  /** The edge of a square. An animation of another shape takes its size from `style`. */
  size?: DimensionValue;
  /** Stands in its place until the animation has come, and where it cannot come. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

interface Ready {
  readonly data: AnimationData;
  readonly Player: ComponentType<PlayerProps>;
  /** The device's owner wants things to stand still. */
  readonly still: boolean;
}

const fetched = new Map<AnimationFile, Ready>();

/** Whether it would show at once. */
export const isFetched = (source: AnimationFile) => fetched.has(source);

export async function fetchAnimation(source: AnimationFile) {
  const [Player, { default: data }, still] = await Promise.all([
    loadPlayer(),
    source(),
    AccessibilityInfo.isReduceMotionEnabled(),
  ]);
  const ready = { data, Player, still };
  fetched.set(source, ready);
  return ready;
}

/** Adds nothing to the words around it, so screen readers pass over it. */
export function Animation({ source, playing = true, size, children, style, ...rest }: Props) {
  const { loop = false, speed = 1, fit = 'contain' } = rest;
  const [latest, setLatest] = useState<Ready>();
  // The one before stays until the next has come.
  const ready = fetched.get(source) ?? latest;
  useEffect(() => {
    const fetching = fetchAnimation(source).catch((error) => logFailure('animation', error));
    return untilClosed(fetching, (now) => now && setLatest(now));
  }, [source]);
  // One that plays once ends on its full picture, one that repeats begins with it.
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
