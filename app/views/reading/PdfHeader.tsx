/*
 * Draws the bar above an open document and keeps no state: the numbers come in as props, and taps
 * go out through callbacks. The two arrows call onStep without looking at the range, so whoever
 * handles it must refuse a step past either end, as step in PdfPage does.
 */
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface Props {
  /**
   * Counted from 1. PdfPage passes 0 for this and for total until its reader has reported them, so
   * the bar first reads "0 of 0".
   */
  page: number;
  total: number;
  /**
   * A move relative to the current page, not a page number: on page 4, -1 asks for page 3 and 1
   * for page 5.
   */
  onStep: (by: 1 | -1) => void;
  onSettings: () => void;
  goBack: () => unknown;
}

/** The way back, the page number with buttons to other pages, and the settings. */
export const PdfHeader = ({ page, total, onStep, onSettings, goBack }: Props) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
    <View style={styles.row}>
      <Touchable aria-label={strings('back')} onPress={goBack} style={styles.back}>
        <Icon name="chevron-left" size={26} />
        <Icon name="book-open" size={20} />
      </Touchable>
      <IconButton icon="skip-back" label={strings('previousPage')} size={20} onPress={() => onStep(-1)} />
      <Text caption kind="strong" role="heading" numberOfLines={1}>{`${page} of ${total}`}</Text>
      <IconButton icon="skip-forward" label={strings('nextPage')} size={20} onPress={() => onStep(1)} />
      <IconButton icon="type" label={strings('readingSettings')} size={20} onPress={onSettings} />
    </View>
  </SafeAreaContainer>
);

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 56, paddingHorizontal: 8 },
  back: { flexDirection: 'row', alignItems: 'center', gap: 2, height: 44, marginRight: 'auto', paddingRight: 10 },
});
