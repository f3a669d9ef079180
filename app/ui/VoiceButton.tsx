import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { IMAGES } from '@/foundation/images';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { SquareIcon } from './SquareIcon';
import { Touchable } from './Touchable';

interface Props {
  onPlaying?: () => unknown;
  disabled?: boolean;
  /** Width and height of the picture. */
  size: number;
  /** Space around the picture. */
  space?: number;
  /** Makes the button no larger than the picture and its space. */
  isSmall?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The button that plays the sound of an exercise. */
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
