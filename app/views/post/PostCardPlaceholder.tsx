import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { Card } from '@/ui/Card';
import { Fading, Row } from '@/ui/placeholders/shapes';

/** Stands for a post whose files are on their way. */
export const PostCardPlaceholder = () => (
  <Card style={styles.card}>
    <Fading>
      <View style={styles.shapes}>
        <Row lines={['30%', '20%']} style={styles.author} />
        {[1, 2, 3].map((line) => (
          <View key={line} style={[styles.shape, styles.line]} />
        ))}
        <View style={[styles.shape, styles.media]} />
      </View>
    </Fading>
  </Card>
);

const styles = StyleSheet.create({
  card: { flexDirection: 'column', alignItems: 'stretch' },
  shapes: { gap: 12 },
  author: { gap: 12 },
  shape: { borderRadius: THEME.SPACE, backgroundColor: THEME.BACKGROUND_PLACEHOLDER },
  line: { height: 10 },
  media: { height: 150 },
});
