import type { ReactNode } from 'react';
import { ActivityIndicator, type ColorValue, StyleSheet, View } from 'react-native';
import type { PictureFile } from '@/foundation/images';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings, type TextKey } from '@/foundation/translator';
import { Slider } from '../Slider';
import { SquareIcon } from '../SquareIcon';
import { Touchable, type TouchableProps } from '../Touchable';
import { playingTime } from './playingTime';
import type { Playback } from './useSound';

export interface BarLook {
  noShadow?: boolean;
  backgroundColor?: ColorValue;
}

export const SoundBar = ({ noShadow, backgroundColor, children }: BarLook & { children?: ReactNode }) => (
  <View style={[styles.bar, !noShadow && styles.shadow, backgroundColor ? { backgroundColor } : undefined]}>
    {children}
  </View>
);

interface ControlProps extends Pick<TouchableProps, 'busy' | 'disabled' | 'onPress'> {
  icon: PictureFile;
  does: TextKey;
  size: number;
}

export const Control = ({ icon, does, size, ...rest }: ControlProps) => (
  <Touchable aria-label={strings(does)} style={styles.control} {...rest}>
    {({ busy }) =>
      busy ? <ActivityIndicator size="small" color={THEME.TEXT} /> : <SquareIcon source={icon} size={size} />
    }
  </Touchable>
);

export const PlayControl = ({ sound, size }: { sound: Playback; size: number }) => (
  <Control
    icon={sound.paused ? THEME.APPLE_PLAY : THEME.APPLE_PAUSE}
    does={sound.paused ? 'play' : 'pause'}
    size={size}
    busy={sound.loading}
    disabled={sound.failed}
    onPress={sound.paused ? sound.play : sound.pause}
  />
);

/** Shows the position in the sound. It can be dragged. */
export const SoundSlider = ({ sound }: { sound: Playback }) => (
  <Slider
    label={strings('soundPosition')}
    value={sound.currentTime}
    maximum={sound.duration}
    text={playingTime(sound.currentTime)}
    step={3}
    disabled={!sound.duration}
    trackColor={sound.failed ? `${THEME.RED}33` : undefined}
    thumbColor={sound.failed ? THEME.RED : undefined}
    onStart={sound.onStartScroll}
    onEnd={sound.onEndScroll}
  />
);

const styles = StyleSheet.create({
  bar: { width: '100%', borderRadius: THEME.CARD_RADIUS, backgroundColor: THEME.WHITE },
  shadow: { boxShadow: SURFACES.card.boxShadow },
  control: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
});
