import type { ComponentProps, Ref } from 'react';
import { StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { BottomSheet, type SheetHandle } from './BottomSheet';
import { ChoiceGroup } from './ChoiceGroup';
import { BrightnessRow, ZoomRow } from './readingRows';
import { Touchable } from './Touchable';

export const BLACK = '#000000';
const backgrounds = {
  '#f8f0e5': 'themeSepia',
  [THEME.BACKGROUND_PRIMARY]: 'themeWhite',
  [BLACK]: 'themeBlack',
} as const;

interface Props extends ComponentProps<typeof ZoomRow>, ComponentProps<typeof BrightnessRow> {
  modalRef: Ref<SheetHandle>;
  background: string;
  onChangeBackground: (colour: string) => void;
}

/** Settings for reading an article: background, text size and brightness. The page keeps the values. */
export const ArticleSettingsSheet = ({ modalRef, background, onChangeBackground, ...rest }: Props) => (
  <BottomSheet modalRef={modalRef} height={200} label={strings('readingSettings')}>
    <ChoiceGroup role="radiogroup" style={styles.grounds}>
      {Object.entries(backgrounds).map(([colour, name]) => (
        <Touchable
          key={colour}
          role="radio"
          aria-label={strings(name)}
          aria-checked={colour === background}
          onPress={() => onChangeBackground(colour)}
          style={[styles.ground, { backgroundColor: colour }, colour === background && styles.chosen]}
        />
      ))}
    </ChoiceGroup>
    <ZoomRow onzoomOut={rest.onzoomOut} onzoomIn={rest.onzoomIn} />
    <BrightnessRow brightness={rest.brightness} onChangeBrightness={rest.onChangeBrightness} />
  </BottomSheet>
);

const styles = StyleSheet.create({
  grounds: { flexDirection: 'row', justifyContent: 'center', gap: 24, paddingTop: 12 },
  ground: { width: 44, height: 44, borderRadius: 22, borderWidth: 1, borderColor: THEME.BORDER_LIGHT_COLOR },
  chosen: { borderWidth: 3, borderColor: THEME.LINK },
});
