import { StyleSheet } from 'react-native';
import { Fading, Row } from './shapes';

/** For a row of a list. */
export const ListItemPlaceholder = () => (
  <Fading>
    <Row lines={['80%', '100%', '30%']} style={styles.row} />
  </Fading>
);

const styles = StyleSheet.create({ row: { gap: 24, padding: 24, paddingBottom: 0 } });
