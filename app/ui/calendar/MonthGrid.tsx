import { StyleSheet, View } from 'react-native';
import { dayjs, formatDate, schoolDay } from '@/foundation/dates';
import { THEME } from '@/foundation/theme';
import { translator } from '@/foundation/translator';
import { ACCENT, ACCENT_TINT } from '../accent';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { WEEKDAYS } from './months';

/** The look of a day that belongs to a period. */
export interface DayMark {
  readonly color: string;
  readonly textColor: string;
  readonly startingDay: boolean;
  readonly endingDay: boolean;
}

/** The marked days, by 'YYYY-MM-DD'. */
export type DayMarks = ReadonlyMap<string, DayMark>;

const NAMES = 32;
const DAY = 44;
/** A month has days in six weeks at most. */
export const MONTH_HEIGHT = NAMES + 6 * DAY;

interface Props {
  /** Any day of the month. */
  month: Date;
  marks?: DayMarks;
  /** Makes each day a button. */
  onDay?: (day: Date) => void;
  /** The day that was chosen before. */
  chosen?: Date;
}

/** The days of a month as a table. */
export function MonthGrid({ month, marks, onDay, chosen }: Props) {
  const first = dayjs(month).startOf('month');
  const today = formatDate(schoolDay(), 'YYYY-MM-DD');
  const weeks = Array.from({ length: Math.ceil((first.day() + first.daysInMonth()) / 7) }, (_, week) =>
    Array.from({ length: 7 }, (_, weekday) => first.add(7 * week + weekday - first.day(), 'day')),
  );
  return (
    <View>
      <View style={styles.week}>
        {WEEKDAYS[translator.locale].map((name) => (
          <View key={name} style={[styles.cell, styles.weekday]}>
            <Text caption kind="note" numberOfLines={1} minimumFontScale={0.7} style={styles.name}>
              {name}
            </Text>
          </View>
        ))}
      </View>
      {weeks.map((days, week) => (
        <View key={week} style={styles.week}>
          {days.map((day) => {
            const key = day.format('YYYY-MM-DD');
            if (!day.isSame(first, 'month')) return <View key={key} style={styles.cell} />;
            const isChosen = !!chosen && day.isSame(chosen, 'day');
            const number = (
              <DayNumber number={day.date()} isToday={key === today} isChosen={isChosen} mark={marks?.get(key)} />
            );
            if (!onDay) {
              return (
                <View key={key} style={[styles.cell, styles.day]}>
                  {number}
                </View>
              );
            }
            return (
              <Touchable
                key={key}
                aria-label={day.format('dddd, D MMMM YYYY')}
                aria-selected={isChosen || undefined}
                onPress={() => onDay(day.toDate())}
                style={[styles.cell, styles.day]}
              >
                {number}
              </Touchable>
            );
          })}
        </View>
      ))}
    </View>
  );
}

interface DayProps {
  number: number;
  isToday: boolean;
  isChosen: boolean;
  mark?: DayMark;
}

const DayNumber = ({ number, isToday, isChosen, mark }: DayProps) => (
  <View
    style={[
      styles.number,
      isToday && !mark && styles.today,
      isChosen && [styles.today, styles.chosen],
      mark && { backgroundColor: mark.color },
      mark?.startingDay && styles.start,
      mark?.endingDay && styles.end,
    ]}
  >
    <Text
      kind={isToday ? 'strong' : 'body'}
      color={isChosen ? THEME.WHITE : (mark?.textColor ?? (isToday ? ACCENT : THEME.TEXT))}
    >
      {number}
    </Text>
  </View>
);

const ROUND = 18;

const styles = StyleSheet.create({
  // A table that wraps would have six columns on phones, since they round seven sevenths up to more than the width.
  week: { flexDirection: 'row' },
  cell: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  weekday: { height: NAMES },
  name: { fontSize: THEME.SMALL },
  day: { height: DAY },
  // The colour of a period goes on from one day to the next.
  number: { alignSelf: 'stretch', height: 2 * ROUND, alignItems: 'center', justifyContent: 'center' },
  today: { alignSelf: 'center', width: 2 * ROUND, borderRadius: ROUND, backgroundColor: ACCENT_TINT },
  chosen: { backgroundColor: ACCENT },
  start: { marginLeft: 4, borderTopLeftRadius: ROUND, borderBottomLeftRadius: ROUND },
  end: { marginRight: 4, borderTopRightRadius: ROUND, borderBottomRightRadius: ROUND },
});
