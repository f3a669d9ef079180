import { StyleSheet } from 'react-native';
import { Card } from '@/ui/Card';
import { LoadingOverlay } from '@/ui/LoadingOverlay';
import { LottieLoader } from '@/ui/LottieLoader';
import { CardListPlaceholder } from '@/ui/placeholders/CardListPlaceholder';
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
    <CardListPlaceholder />
  </>
);

const styles = StyleSheet.create({
  card: { justifyContent: 'center', minHeight: 140, overflow: 'hidden' },
  plain: { flexDirection: 'column', alignItems: 'stretch', padding: 0, paddingBottom: 24 },
});
