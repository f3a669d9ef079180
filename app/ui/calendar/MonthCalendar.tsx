import { StyleSheet, View } from 'react-native';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import { IconButton } from '../Button';
import { Pager } from '../Pager';
import { Text } from '../Text';
import { type DayMarks, MONTH_HEIGHT, MonthGrid } from './MonthGrid';
import { nameOfMonth } from './months';

interface Props {
  /** One day of each month, in order. */
  months: readonly Date[];
  /** The index of the visible month. */
  page: number;
  onPage: (page: number) => void;
  marks?: DayMarks;
}

/** Shows one month at a time. Swipes and arrows lead to the others. */
export function MonthCalendar({ months, page, onPage, marks }: Props) {
  const month = months[page] ?? schoolTime();
  return (
    <View>
      <View style={styles.header}>
        <IconButton
          icon="chevron-left"
          label={strings('previous')}
          disabled={page <= 0}
          onPress={() => onPage(page - 1)}
        />
        <Text kind="heading" aria-live="polite" style={styles.month}>
          {nameOfMonth(month)}
        </Text>
        <IconButton
          icon="chevron-right"
          label={strings('next')}
          disabled={page >= months.length - 1}
          onPress={() => onPage(page + 1)}
        />
      </View>
      <View style={styles.pages}>
        <Pager
          quick
          items={months}
          page={page}
          onPage={onPage}
          keyOf={(each) => each.toISOString()}
          renderPage={(each) => <MonthGrid month={each} marks={marks} />}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center' },
  month: { flex: 1, textAlign: 'center' },
  pages: { height: MONTH_HEIGHT },
});
