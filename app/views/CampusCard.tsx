import { StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { Campus } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import { GradientBehind } from '@/ui/GradientBehind';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface Props {
  campus: Campus;
  colors?: readonly string[];
  onPress: () => unknown;
}

/** Opens a campus and its contacts. */
export const CampusCard = ({ campus, colors = THEME.KESTA_GRADIENT_2, onPress }: Props) => (
  <Touchable onPress={onPress} style={styles.card}>
    <GradientBehind colors={colors} />
    <View style={styles.texts}>
      <Text kind="heading" numberOfLines={1} color={THEME.WHITE}>
        {textIn(translator.locale, campus)}
      </Text>
      <Text kind="note" numberOfLines={2} color={THEME.WHITE}>
        {strings('contactMoreInfo')}
      </Text>
    </View>
    <Picture source={THEME.CAMPUS} size={40} />
  </Touchable>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 7,
    paddingHorizontal: 16,
    borderRadius: 16,
    overflow: 'hidden',
  },
  texts: { flex: 1 },
});
