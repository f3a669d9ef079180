import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Announcement } from '@/foundation/records';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import type { NewsRowProps } from './NewsRow';

interface Props {
  data: readonly Announcement[];
  onPress: (item: Announcement) => void;
  Row: ComponentType<NewsRowProps>;
  onMore: () => void;
}

/** The latest news or films, and a button to the older ones. */
export const NewsRows = ({ data, onPress, Row, onMore }: Props) => (
  <View>
    {data.map((item) => (
      <Row key={item.key} item={item} onPress={() => onPress(item)} />
    ))}
    <Touchable onPress={onMore} style={styles.more}>
      <Text kind="strong" color={ACCENT}>
        {strings(SCHOOL.more_news)}
      </Text>
      <Icon name="chevron-right" size={18} color={ACCENT} />
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  more: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 4, minHeight: 52, marginTop: 8 },
});
