/*
 * Shows a bottom sheet with a row for zoom and, below a dividing line, one for brightness. It has
 * no state: the sheet is controlled through `modalRef`, and the rows get their values and handlers
 * from outside.
 */
import type { ComponentProps, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { BottomSheet, type SheetHandle } from './BottomSheet';
import { BrightnessRow, ZoomRow } from './readingRows';

/**
 * A new prop of `BrightnessRow` is passed on by itself, but one of `ZoomRow` has to be handed over
 * by name.
 */
interface Props extends ComponentProps<typeof ZoomRow>, ComponentProps<typeof BrightnessRow> {
  modalRef: Ref<SheetHandle>;
}

/** Settings for reading a document: zoom and brightness. The page keeps both. */
export const ReadingSettingsModal = ({ modalRef, onzoomOut, onzoomIn, ...light }: Props) => (
  <BottomSheet modalRef={modalRef} height={200} label={strings('readingSettings')}>
    <ZoomRow onzoomOut={onzoomOut} onzoomIn={onzoomIn} />
    <View style={styles.light}>
      <BrightnessRow {...light} />
    </View>
  </BottomSheet>
);

const styles = StyleSheet.create({
  light: { height: 110, justifyContent: 'center', borderTopWidth: 1, borderColor: THEME.BORDER_LIGHT_COLOR },
});
