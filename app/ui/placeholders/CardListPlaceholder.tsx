import { StyleSheet, View } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { Fading, Row, Shape } from './shapes';

/** For a list of posts: the first without, the others with a picture. */
export const CardListPlaceholder = () => (
  <Fading>
    <View style={styles.cards}>
      <Row lines={['30%', '15%', '90%', '90%', '90%']} style={styles.card} />
      {[2, 3, 4, 5].map((card) => (
        <Row key={card} lines={['30%', '15%']} style={styles.card}>
          <Shape width="90%" height={90} />
        </Row>
      ))}
    </View>
  </Fading>
);

const styles = StyleSheet.create({
  cards: { gap: 8 },
  card: { ...SURFACES.card, gap: THEME.BODY_HORIZONTAL, padding: THEME.BODY_HORIZONTAL },
});
