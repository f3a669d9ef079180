import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { toHour, toMidDate } from '@/foundation/formatUtils';
import type { SchoolEvent } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { Card } from '@/ui/Card';
import { Text } from '@/ui/Text';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { EventLine } from './EventLine';

export const EventCard = ({ event }: { event: SchoolEvent }) => {
  const { height } = useWindowDimensions();
  const { files, name, from_date, to_date, location, startHours, endHours } = event;
  return (
    <Card style={styles.card}>
      <ThumbnailImage source={{ uri: files?.[0]?.downloadUrl }} size="680" width="100%" height={height / 5} />
      <View style={styles.words}>
        <View style={styles.days}>
          <Text kind="label">{`${toMidDate(from_date)} - ${toMidDate(to_date)}`}</Text>
        </View>
        <Text kind="heading">{name}</Text>
        <EventLine icon="map-pin">{location}</EventLine>
        <EventLine icon="clock">{`${toHour(startHours)} - ${toHour(endHours)}`}</EventLine>
      </View>
    </Card>
  );
};

const styles = StyleSheet.create({
  card: { flexDirection: 'column', alignItems: 'stretch', gap: 0, padding: 0, overflow: 'hidden' },
  words: { gap: 8, padding: 16, paddingTop: 0 },
  // Overlaps the picture by half.
  days: {
    alignSelf: 'flex-start',
    marginTop: -18,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
    boxShadow: SURFACES.card.boxShadow,
  },
});
