/*
 * Draws a top bar with a back title, padded for the top and side safe areas but not for the bottom
 * one.
 */
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { column } from '@/ui/column';
import { BackTitle } from '@/ui/headers/BackTitle';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';

interface Props {
  title: string;
  goBack: () => unknown;
  border?: boolean;
}

export const BackHeader = ({ title, goBack, border }: Props) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={[styles.bar, border && styles.border]}>
    <View style={styles.row}>
      <BackTitle title={title} onBack={goBack} />
    </View>
  </SafeAreaContainer>
);

/**
 * The line below the bar is there even without a border, in white, so switching it on changes a
 * colour and moves nothing.
 */
const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE, borderBottomWidth: 1, borderColor: THEME.WHITE },
  border: { borderColor: THEME.BORDER_COLOR },
  row: { ...column, flexDirection: 'row', padding: 6 },
});
