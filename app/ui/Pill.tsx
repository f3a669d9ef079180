import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { Text } from './Text';
import { Touchable } from './Touchable';

interface Props {
  text: string;
  onPress?: () => unknown;
}

/** One of several words in a row, such as a synonym. */
export const Pill = ({ text, onPress }: Props) => {
  const word = <Text kind="strong">{text}</Text>;
  if (!onPress) return <View style={styles.pill}>{word}</View>;
  return (
    <Touchable onPress={onPress} hitSlop={4} style={({ hovered }) => [styles.pill, hovered && styles.hovered]}>
      {word}
    </Touchable>
  );
};

const styles = StyleSheet.create({
  pill: {
    minWidth: 44,
    maxWidth: '100%',
    minHeight: 36,
    justifyContent: 'center',
    paddingVertical: 4,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: THEME.TEXT,
    borderRadius: THEME.RADIUS_BUTTON,
  },
  hovered: { backgroundColor: THEME.BLACK_ALPHA },
});
