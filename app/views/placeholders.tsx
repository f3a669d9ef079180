import type { ReactNode } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';
import { SURFACES } from '@/foundation/theme';
import { Fading, Shape } from '@/ui/placeholders/shapes';

const Line = ({ width, height = 10 }: { width: DimensionValue; height?: number }) => (
  <Shape width={width} height={height} />
);

/** For a card that starts with a person. */
const PersonCard = ({ minHeight, children }: { minHeight: number; children: ReactNode }) => (
  <Fading>
    <View style={[styles.card, { minHeight }]}>
      <View style={styles.person}>
        <Shape width={42} height={42} style={styles.photo} />
        <View style={styles.lines}>
          <Line width="30%" />
          <Line width="20%" />
        </View>
      </View>
      {children}
      <Line width="100%" />
      <Line width="100%" />
      <Line width="100%" />
    </View>
  </Fading>
);

/**
 * The height is a minimum, so the card grows if its lines need more room.
 */
export const ScheduleCardPlaceholder = () => (
  <PersonCard minHeight={192.6}>
    <Line width="80%" />
    <Line width="80%" />
  </PersonCard>
);

export const LessonCardPlaceholder = () => (
  <PersonCard minHeight={300}>
    <Line width="30%" />
    <Line width="80%" height={20} />
  </PersonCard>
);

/**
 * The photo's radius is half of its 42 points, which makes it a circle, so both must change
 * together. The lines need flex: their widths of 30% and 20% are then measured against the room
 * left beside the photo.
 */
const styles = StyleSheet.create({
  card: { ...SURFACES.card, gap: 12, padding: 16 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { flex: 1, gap: 8 },
  photo: { borderRadius: 21 },
});
