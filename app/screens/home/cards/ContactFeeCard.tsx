import { StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { Campus } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { HomeSection } from '@/views/HomeSection';

interface Props {
  language: Language;
  data: readonly Campus[];
  onPress: (campus: Campus) => void;
  onAll?: () => void;
}

export const ContactFeeCard = ({ language, data, onPress, onAll }: Props) => (
  <HomeSection title="contactAndFee">
    <View>
      {data.map((campus) => (
        <Touchable key={campus.key} onPress={() => onPress(campus)} style={[styles.row, styles.line]}>
          <Text style={styles.name}>{textIn(language, campus)}</Text>
          <Icon name="chevron-right" size={20} color={THEME.SUB_TEXT} />
        </Touchable>
      ))}
      {onAll && (
        <Touchable onPress={onAll} style={styles.row}>
          <Text kind="strong" color={ACCENT} style={styles.name}>
            {strings('allCampuses')}
          </Text>
          <Icon name="chevron-right" size={20} color={ACCENT} />
        </Touchable>
      )}
    </View>
  </HomeSection>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 52, gap: 12 },
  line: { borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  name: { flex: 1 },
});
