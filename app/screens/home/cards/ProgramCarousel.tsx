import { StyleSheet, View } from 'react-native';
import type { ProgramPost } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import type { Language } from '@/foundation/translator';
import { useColumn } from '@/ui/column';
import { Text } from '@/ui/Text';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { Touchable } from '@/ui/Touchable';
import { INSET } from '@/views/HomeSection';
import { SnapRow } from '@/ui/SnapRow';

const GAP = 15;

interface Props {
  language: Language;
  items: readonly ProgramPost[];
  onPress: (program: ProgramPost) => void;
}

/** The school's study programmes. A part of the next one is visible. */
export function ProgramCarousel({ language, items, onPress }: Props) {
  const { column, side } = useColumn();
  const width = column - 45;
  const draw = (program: ProgramPost) => (
    <View style={styles.place}>
      <Touchable onPress={() => onPress(program)} style={styles.program}>
        <Text kind="heading" numberOfLines={1}>
          {language === 'en' ? program.name : program.khName}
        </Text>
        <Text kind="note" numberOfLines={2} style={styles.subtitle}>
          {language === 'en' ? program.title : program.khShort}
        </Text>
        <ThumbnailImage
          source={{ uri: program.files?.[0]?.downloadUrl }}
          size="680"
          width={width - GAP}
          style={styles.picture}
        />
      </Touchable>
    </View>
  );
  return (
    <SnapRow places={items.length} step={width} inset={side + INSET}>
      {(place) => items[place] && draw(items[place])}
    </SnapRow>
  );
}

const styles = StyleSheet.create({
  // All are as high as the highest.
  place: { flex: 1, paddingVertical: 24, paddingRight: GAP },
  program: { flex: 1 },
  // Keeps the pictures in line, however long the texts above them are.
  subtitle: { flexGrow: 1, marginTop: 2, marginBottom: 12, textTransform: 'capitalize' },
  picture: { aspectRatio: 65 / 34.5, borderRadius: THEME.CARD_RADIUS, boxShadow: SURFACES.card.boxShadow },
});
