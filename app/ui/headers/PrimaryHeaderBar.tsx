import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import type { Language } from '@/foundation/translator';
import { ACCENT } from '../accent';
import { column } from '../column';
import { PhoneBar } from '../PhoneBar';
import { mayGrow, SafeEdgesView } from '../SafeEdgesView';
import { BackTitle } from './BackTitle';

interface Props {
  goBack?: () => unknown;
  title?: string;
  language?: Language;
}

/** For a class: a white title on one of the school's colours, which continues below it. */
export const PrimaryHeaderBar = ({ goBack, ...rest }: Props) => (
  <SafeEdgesView edges="safeTop" onLayout={mayGrow} style={styles.bar}>
    <PhoneBar look="white" />
    <View style={styles.row}>
      <BackTitle onBack={goBack} color={THEME.WHITE} {...rest} />
    </View>
  </SafeEdgesView>
);

const styles = StyleSheet.create({
  bar: { padding: 6, backgroundColor: ACCENT },
  row: { ...column, flexDirection: 'row' },
});
