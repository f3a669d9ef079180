import { StyleSheet, View } from 'react-native';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { appVersion } from '@/platform/device';
import { Text } from '@/ui/Text';

export const AboutFooter = () => (
  <View style={styles.footer}>
    <Text kind="note" color={THEME.WHITE_SUB} style={styles.line}>
      {strings(SCHOOL.copy_right)}
    </Text>
    <Text kind="note" color={THEME.WHITE_SUB} language="en" style={styles.line}>
      {`Version ${appVersion.version}`}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  footer: { alignItems: 'center', gap: 4, marginTop: 28, paddingHorizontal: THEME.BODY_HORIZONTAL_24 },
  line: { fontSize: THEME.FONT_S, textAlign: 'center' },
});
