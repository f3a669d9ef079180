/*
 * Offers the background, zoom and brightness of an article in a bottom sheet. All values come from
 * the caller and each change goes back through a callback, so a choice shows up once the caller
 * passes the new value down. The caller opens the sheet through modalRef.
 */
import type { ComponentProps, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { BottomSheet, type SheetHandle } from '@/ui/BottomSheet';
import { BrightnessRow, ZoomRow } from '@/ui/readingRows';
import { Touchable } from '@/ui/Touchable';

export const BLACK = '#000000';
/**
 * The color is at once the key of a button, the value reported on a press and the value compared
 * with the current background. Colors must therefore differ from each other, and the background
 * must be spelled the same way: '#000' would leave the black button unchosen.
 */
const grounds = [
  { color: '#f8f0e5', name: 'Cream' },
  { color: THEME.BACKGROUND_PRIMARY, name: 'White' },
  { color: BLACK, name: 'Black' },
];

/**
 * The props of both rows are taken over from the rows themselves, so a change to their types shows
 * up here at compile time.
 */
interface Props extends ComponentProps<typeof ZoomRow>, ComponentProps<typeof BrightnessRow> {
  modalRef: Ref<SheetHandle>;
  background: string;
  onChangeBackground: (color: string) => void;
}

/** How an article looks while it is read. */
export const ArticleSettingsSheet = ({ modalRef, background, onChangeBackground, ...rest }: Props) => (
  <BottomSheet modalRef={modalRef} height={200} label={strings('readingSettings')}>
    <View role="radiogroup" style={styles.row}>
      {grounds.map(({ color, name }) => (
        <Touchable
          key={color}
          role="radio"
          aria-label={name}
          aria-checked={color === background}
          onPress={() => onChangeBackground(color)}
          style={[styles.ground, { backgroundColor: color }, color === background && styles.chosen]}
        />
      ))}
    </View>
    <ZoomRow onzoomOut={rest.onzoomOut} onzoomIn={rest.onzoomIn} />
    <BrightnessRow brightness={rest.brightness} onChangeBrightness={rest.onChangeBrightness} />
  </BottomSheet>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 24, paddingTop: 18 },
  ground: { width: 44, height: 44, borderWidth: 1, borderColor: THEME.BORDER_LIGHT_COLOR, borderRadius: 22 },
  chosen: { borderWidth: 3, borderColor: THEME.LINK },
});
