/*
 * Draws a partner's first file as a logo on a card that can be pressed. As no name is drawn, the
 * card carries it as its label in the current language, and an empty name becomes `undefined`
 * instead of an empty label. A partner without files leaves the picture's address undefined.
 */
import { StyleSheet } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { Partner } from '@/foundation/records';
import { translator } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { ThumbnailImage } from '@/ui/ThumbnailImage';

/** The logo of a partner, without its name. */
export const PartnerCard = ({ partner, onPress }: { partner: Partner; onPress: () => void }) => (
  <Card aria-label={textIn(translator.locale, partner) || undefined} onPress={onPress} style={styles.card}>
    <ThumbnailImage
      source={{ uri: partner.files?.[0]?.downloadUrl }}
      size="680"
      fit="contain"
      width="90%"
      height={80}
      style={styles.logo}
    />
  </Card>
);

const styles = StyleSheet.create({
  card: { justifyContent: 'center', paddingVertical: 20 },
  logo: { backgroundColor: 'transparent' },
});
