import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { Fading, Shape } from './shapes';

/** For a page with a picture, a title and a text. */
export const ItemPlaceholder = () => (
  <Fading>
    <View style={styles.item}>
      <Shape style={styles.picture} />
      <Shape width="70%" height={18} />
      <Shape width="35%" height={12} />
      {(['100%', '95%', '100%', '60%'] as const).map((width, line) => (
        <Shape key={line} width={width} height={12} />
      ))}
    </View>
  </Fading>
);

const styles = StyleSheet.create({
  item: { gap: 12 },
  picture: { aspectRatio: 16 / 9, borderRadius: THEME.CARD_RADIUS },
});
