import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { BookGenre, BookSlide } from '@/foundation/records';
import type { Identified } from '@/foundation/commonUtils';
import { THEME } from '@/foundation/theme';
import type { Language } from '@/foundation/translator';
import { useColumn } from '@/ui/column';
import { SnapRow } from '@/ui/SnapRow';
import { INSET } from '@/views/HomeSection';
import { GenreSlideCard } from './GenreSlideCard';

const GAP = THEME.BODY_HORIZONTAL_18;
/**
 * Limits the width, so that several fit side by side on a tablet. One as wide as the page would leave no room for
 * books.
 */
const WIDEST = 440;

interface Props {
  language: Language;
  loading: boolean;
  slides: readonly Identified<BookSlide>[];
  onGenres: (genre: BookGenre) => void;
}

/** The recommended genres, on a coloured curve. */
export function LibraryHead({ language, loading, slides, onGenres }: Props) {
  const { width: window } = useWindowDimensions();
  const { column, side } = useColumn();
  const width = Math.min(column - 2 * INSET, WIDEST);
  const slideHeight = Math.round(width / 1.6);
  const circle = 3 * window;
  return (
    <View>
      <View style={styles.colour}>
        <View style={[styles.circle, { width: circle, height: circle, left: (window - circle) / 2 }]} />
      </View>
      {slides.length ? (
        <SnapRow places={slides.length} step={width + GAP} inset={side + INSET}>
          {(place) => {
            const slide = slides[place];
            return (
              slide && (
                <View style={styles.place}>
                  <GenreSlideCard item={slide} language={language} slideHeight={slideHeight} onGenres={onGenres} />
                </View>
              )
            );
          }}
        </SnapRow>
      ) : (
        <View style={{ height: loading ? slideHeight + 100 : 40 }} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  colour: { position: 'absolute', top: 0, left: 0, right: 0, height: '72%', overflow: 'hidden' },
  circle: { position: 'absolute', bottom: 0, borderRadius: 9999, backgroundColor: THEME.TF_YELLOW },
  place: { paddingTop: 8, paddingBottom: 24, paddingRight: GAP },
});
