/*
 * Lays out an announcement as a row with its calendar date and duration, then its name, then its
 * description, which PlainText receives as HTML. The row wraps, so a long duration can move below
 * the date.
 */
import { StyleSheet, View } from 'react-native';
import { toCalendar } from '@/foundation/formatUtils';
import type { Announcement } from '@/foundation/records';
import { Text } from '@/ui/Text';
import { PlainText } from '@/views/PlainText';

/** The texts of an article. */
export const NewsText = ({ item }: { item: Announcement }) => (
  <>
    <View style={styles.line}>
      <Text kind="note">{toCalendar(item.created_at)}</Text>
      <Text kind="note">{item.duration}</Text>
    </View>
    <Text kind="title">{item.name}</Text>
    <PlainText html={item.description} />
  </>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 12 },
});
