import { StyleSheet, View } from 'react-native';
import { dayjs, formatDate } from '@/foundation/dates';
import { schoolTime } from '@/foundation/schoolTime';
import { THEME } from '@/foundation/theme';
import { translator } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface Props {
  selected: Date;
  onSelect: (day: Date) => void;
}

/** The days of this week, of which one is selected. */
export function WeekStrip({ selected, onSelect }: Props) {
  const sunday = dayjs(schoolTime()).startOf('week');
  const language = translator.locale === 'kh' ? 'km' : 'en';
  return (
    <View style={styles.week}>
      {[0, 1, 2, 3, 4, 5, 6].map((index) => {
        const day = sunday.add(index, 'day');
        const isSelected = day.isSame(selected, 'day');
        return (
          <Touchable
            key={index}
            aria-selected={isSelected}
            onPress={() => onSelect(day.toDate())}
            style={({ hovered }) => [styles.day, hovered && styles.hovered, isSelected && styles.selected]}
          >
            <Text caption kind="label" color={isSelected ? THEME.WHITE : THEME.SUB_TEXT} numberOfLines={1}>
              {formatDate(day.toDate(), 'dd', language)}
            </Text>
            <Text kind="strong" color={isSelected ? THEME.WHITE : THEME.TEXT}>
              {day.date()}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  week: { flexDirection: 'row', gap: 4 },
  day: { flex: 1, alignItems: 'center', gap: 2, minHeight: 58, paddingVertical: 8, borderRadius: THEME.CARD_RADIUS },
  hovered: { backgroundColor: THEME.BLACK_ALPHA },
  selected: { backgroundColor: ACCENT },
});
