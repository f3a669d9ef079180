/*
 * Draws a banner with a fixed text on a gradient from the top left to the bottom right corner. The
 * outer view sets the width and the space around it, and the button inside shrinks the whole
 * banner while it is pressed. The texts don't come from the translator, so they are the same in
 * all languages.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { DEEP_BANNER } from '@/ui/accent';
import { column } from '@/ui/column';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { PressScaleButton } from './PressScaleButton';

/** The school only has a Khmer text for this. */
export const ScholarshipBanner = ({ onPress }: { onPress: () => void }) => (
  <View style={styles.place}>
    <PressScaleButton onPress={onPress} style={styles.banner}>
      <LinearGradient colors={DEEP_BANNER} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.colours}>
        <Text kind="heading" color={THEME.WHITE} style={styles.centred}>
          អាហារូបករណ៍វគ្គបំប៉នត្រៀមប្រឡងទុតិយភូមិថ្នាក់ទី១២
        </Text>
        <Text color={THEME.WHITE} style={styles.centred}>
          ចុះឈ្មោះស្នើរសុំថ្នាក់អាហារូបករណ៍ឥឡូវនេះ ដើម្បីសិក្សាវគ្គបំប៉នត្រៀមប្រឡងទុតិយភូមិ(ថ្នាក់ទី១២)
        </Text>
        <View style={styles.label}>
          <Text kind="strong">ចុះឈ្នោះឥឡូវនេះ</Text>
          <Icon name="chevron-right" size={18} />
        </View>
      </LinearGradient>
    </PressScaleButton>
  </View>
);

/**
 * The rounded corners belong to the banner and not to the gradient, which would show square
 * corners if the overflow were visible. The gradient needs its full width because the button
 * centres its content and would otherwise make it just as wide as the text.
 */
const styles = StyleSheet.create({
  place: { ...column, paddingVertical: 16, paddingHorizontal: 12 },
  banner: {
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
    boxShadow: SURFACES.card.boxShadow,
    overflow: 'hidden',
  },
  colours: { width: '100%', alignItems: 'center', gap: 10, padding: 20 },
  centred: { textAlign: 'center' },
  label: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 6,
    paddingHorizontal: 18,
    borderRadius: 20,
    backgroundColor: '#ffb24a',
  },
});
