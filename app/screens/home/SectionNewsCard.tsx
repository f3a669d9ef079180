/*
 * Shows a section's picture as one large button, as wide as the page's column less an inset on
 * both sides.
 */
import { StyleSheet } from 'react-native';
import type { SectionNews } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { useColumn } from '@/ui/column';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { Touchable } from '@/ui/Touchable';
import { INSET } from '@/views/HomeSection';

/** A picture that opens a web page. */
export function SectionNewsCard({ section, onPress }: { section: SectionNews; onPress: () => void }) {
  // Comes from a hook, so the picture's width is worked out while rendering: a column of 400 with
  // an inset of 16 would give 368.
  const { column } = useColumn();
  return (
    <Touchable onPress={onPress} aria-label={strings('news')} style={styles.place}>
      <ThumbnailImage
        source={{ uri: section.downloadUrl }}
        size="680"
        isForceResize
        width={column - 2 * INSET}
        style={styles.picture}
      />
    </Touchable>
  );
}

/**
 * The height follows from the width through the ratio: 260 wide becomes 138 high.
 */
const styles = StyleSheet.create({
  place: { alignSelf: 'center', marginTop: INSET, marginBottom: 16 },
  picture: { aspectRatio: 130 / 69, borderRadius: THEME.CARD_RADIUS, boxShadow: SURFACES.card.boxShadow },
});
