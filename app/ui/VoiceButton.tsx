import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { IMAGES } from '@/foundation/images';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { SquareIcon } from './SquareIcon';
import { Touchable } from './Touchable';

interface Props {
  onPlaying?: () => unknown;
  disabled?: boolean;
  /** The edge of its picture. */
  size: number;
  /** Room around the picture. */
  space?: number;
  /** As small as its picture with that room. */
  isSmall?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Plays the sound of an exercise. */
export const VoiceButton = ({ onPlaying, disabled, size, space = 5, isSmall, style }: Props) => (
  <Touchable
    aria-label={strings('listen')}
    onPress={onPlaying}
    disabled={disabled}
    hitSlop={Math.max(0, 22 - space - size / 2)}
    style={({ hovered }) => [styles.button, isSmall && styles.small, hovered && styles.hovered, style]}
  >
    <SquareIcon source={IMAGES.VOICE} size={size} space={space} />
  </Touchable>
);

const styles = StyleSheet.create({
  button: { alignSelf: 'center', padding: 5, borderRadius: 50, backgroundColor: THEME.WHITE },
  small: { padding: 0 },
  hovered: { backgroundColor: THEME.BACKGROUND_INPUT },
});
