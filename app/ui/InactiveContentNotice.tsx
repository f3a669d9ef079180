import { StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { THEME } from '@/foundation/theme';
import { Animation, HALF_WINDOW } from './Animation';
import { FontGSansSemiBold } from './fonts';
import { Text } from './Text';

/** Replaces a page that the school has switched off. This text is only available in English. */
export const InactiveContentNotice = () => (
  <View style={styles.notice}>
    <Text kind="heading" language="en" english={FontGSansSemiBold} style={[styles.text, styles.title]}>
      Inactive content
    </Text>
    <Text language="en" style={[styles.text, styles.note]}>
      This screen is in the process of being created or has temporarily been inactivated.
    </Text>
    <Animation source={LottieAnimations.MAINTENANCE} loop size={HALF_WINDOW} style={styles.picture} />
  </View>
);

const styles = StyleSheet.create({
  notice: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', marginHorizontal: THEME.BODY_HORIZONTAL },
  text: { maxWidth: 340, textAlign: 'center' },
  title: { fontSize: THEME.FONT_H5 },
  note: { paddingTop: 6, fontSize: THEME.FONT_P },
  picture: { marginTop: THEME.VIEW_PORT_HEIGHT / 4 },
});
