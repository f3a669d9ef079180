import { StyleSheet } from 'react-native';
import { Fading, Row } from './shapes';

/** For one or more rows of a list. */
export const ListItemPlaceholder = ({ count = 1 }: { count?: number }) => (
  <Fading>
    {Array.from({ length: count }, (_, row) => (
      <Row key={row} lines={['80%', '100%', '30%']} style={styles.row} />
    ))}
  </Fading>
);

const styles = StyleSheet.create({ row: { gap: 24, padding: 24, paddingBottom: 0 } });
