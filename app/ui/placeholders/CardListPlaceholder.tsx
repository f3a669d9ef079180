import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { Fading, Row } from './shapes';

/** Stands for a list of posts that is on its way: one of words, the others with a picture. */
export const CardListPlaceholder = () => (
  <Fading>
    <Row lines={['30%', '15%', '90%', '90%', '90%']} style={styles.card} />
    {[2, 3, 4, 5].map((card) => (
      <Row key={card} lines={['30%', '15%']} style={styles.card}>
        <View style={styles.picture} />
      </Row>
    ))}
  </Fading>
);

const styles = StyleSheet.create({
  card: {
    gap: THEME.BODY_HORIZONTAL,
    padding: THEME.BODY_HORIZONTAL,
    borderBottomWidth: 8,
    borderColor: THEME.SCHOOL_BACKGROUND,
    backgroundColor: THEME.WHITE,
  },
  picture: {
    width: '90%',
    height: 90,
    borderRadius: THEME.SPACE,
    backgroundColor: THEME.BACKGROUND_PLACEHOLDER,
  },
});
