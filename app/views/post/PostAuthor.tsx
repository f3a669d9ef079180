/*
 * Shows who wrote a post: photo, name and, if given, the time below it.
 */
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { Text } from '@/ui/Text';
import { PersonPhoto } from '../PersonPhoto';

interface Props {
  fileUrl: Maybe<string>;
  /**
   * An empty string counts as missing too, and is replaced by the translated word for unknown.
   */
  name: Maybe<string>;
  /** The time of the post. */
  time?: string;
}

export const PostAuthor = ({ fileUrl, name, time }: Props) => (
  <View style={styles.row}>
    <PersonPhoto fileUrl={fileUrl} size={40} />
    <View style={styles.texts}>
      <Text kind="strong" numberOfLines={2} style={styles.name}>
        {name || strings('unknown')}
      </Text>
      {time && <Text kind="note">{time}</Text>}
    </View>
  </View>
);

/**
 * The texts take the room left beside the photo, so a long name breaks within the row and is cut
 * after two lines.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  name: { textTransform: 'capitalize' },
});
