import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import type { Language } from '@/foundation/translator';
import { BANNER } from '../accent';
import { column } from '../column';
import { PhoneBar } from '../PhoneBar';
import { mayGrow, SafeEdgesView } from '../SafeEdgesView';
import { BackTitle } from './BackTitle';

interface Props {
  onBack?: () => unknown;
  title?: string;
  language?: Language;
}

/** For pages about the school: a white title on the school's colours. */
export const GradientHeaderBar = (props: Props) => (
  <View style={styles.bar}>
    <PhoneBar look="white" />
    <LinearGradient colors={BANNER} start={{ x: 1, y: 0 }} end={{ x: 0, y: 0 }} style={styles.colours} />
    <SafeEdgesView edges="safeTop" onLayout={mayGrow} style={styles.content}>
      <BackTitle color={THEME.WHITE} {...props} />
    </SafeEdgesView>
  </View>
);

const styles = StyleSheet.create({
  bar: { overflow: 'hidden' },
  // Twice as wide as the bar, since the bar only shows the second half of the gradient.
  colours: { position: 'absolute', top: 0, bottom: 0, left: 0, width: '200%' },
  content: { ...column, flexDirection: 'row', padding: 6, paddingBottom: 8 },
});
