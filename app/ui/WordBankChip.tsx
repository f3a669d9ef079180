import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { Text } from './Text';
import { Touchable, type TouchableProps } from './Touchable';

interface Props extends Pick<TouchableProps, 'aria-selected' | 'disabled' | 'onPress'> {
  text: string;
  viewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** One of several words to choose from. It looks the same if it can't be chosen. */
export const WordBankChip = ({ text, viewStyle, textStyle, ...rest }: Props) => (
  <Touchable style={({ hovered }) => [styles.chip, hovered && styles.hovered, viewStyle]} {...rest}>
    <Text style={textStyle}>{text}</Text>
  </Touchable>
);

const styles = StyleSheet.create({
  chip: {
    ...SURFACES.card,
    minWidth: 44,
    maxWidth: '100%',
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: THEME.CARD_RADIUS,
  },
  hovered: { boxShadow: SURFACES.floating.boxShadow },
});
