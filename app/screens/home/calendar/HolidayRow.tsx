import { StyleSheet, View } from 'react-native';
import { readDay } from '@/foundation/dates';
import { dayAndMonth } from '@/foundation/formatUtils';
import type { DateKey, PublicHoliday } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { Text } from '@/ui/Text';

/** A holiday with its day, or with its first and last day. */
export const HolidayRow = ({ holiday }: { holiday: PublicHoliday }) => {
  const { name, from_date_key, to_date_key } = holiday;
  const isLong = from_date_key !== to_date_key;
  return (
    <Card style={styles.row}>
      <View style={styles.days}>
        <Day label={isLong && strings('from')} day={from_date_key} />
        {isLong && <Day label={strings('to')} day={to_date_key} />}
      </View>
      <Text style={styles.name}>{name}</Text>
    </Card>
  );
};

/** Uses the day's key, since the stored time is midnight at the school, which is still the day before in Europe. */
const Day = ({ label, day }: { label: string | false; day: DateKey }) => (
  <View>
    {label && <Text kind="note">{label}</Text>}
    <Text kind="label">{dayAndMonth(readDay(day), translator.locale === 'kh')}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: { alignItems: 'stretch' },
  days: { width: 100, justifyContent: 'center', gap: 6, borderRightWidth: 1, borderColor: THEME.BORDER_COLOR },
  name: { flex: 1, alignSelf: 'center' },
});
