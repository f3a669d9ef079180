/*
 * Lays out the waiting indicators and placeholders one after another, with no state or data of
 * their own. The overlay needs something to cover, so it sits in a card with text, while two list
 * rows share a second card.
 */
import { StyleSheet } from 'react-native';
import { Card } from '@/ui/Card';
import { LoadingOverlay } from '@/ui/LoadingOverlay';
import { LottieLoader } from '@/ui/LottieLoader';
import { CardListPlaceholder } from '@/ui/placeholders/CardListPlaceholder';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { ItemPlaceholder } from '@/ui/placeholders/ItemPlaceholder';
import { ListItemPlaceholder } from '@/ui/placeholders/ListItemPlaceholder';
import { Text } from '@/ui/Text';

export const Waiting = () => (
  <>
    <LottieLoader />
    <Card style={styles.card}>
      <Text>Covered while an action runs</Text>
      <LoadingOverlay />
    </Card>
    <Card style={styles.plain}>
      <ListItemPlaceholder />
      <ListItemPlaceholder />
    </Card>
    <CardPlaceholder />
    <CardListPlaceholder />
    <ItemPlaceholder />
  </>
);

/**
 * The minimum height leaves the overlay room around a single line of text, and the hidden overflow
 * clips it to the card.
 */
const styles = StyleSheet.create({
  card: { justifyContent: 'center', minHeight: 140, overflow: 'hidden' },
  plain: { flexDirection: 'column', alignItems: 'stretch', padding: 0, paddingBottom: 24 },
});
