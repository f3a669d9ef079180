/*
 * Shows a calendar of fixed months with marked days, a grid of the current month and a map. The
 * two calendars are independent: page turns the first, while picked belongs to the grid and is
 * written out below it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { toMidDate_noTime } from '@/foundation/formatUtils';
import { schoolTime } from '@/foundation/schoolTime';
import { THEME } from '@/foundation/theme';
import { ACCENT } from '@/ui/accent';
import { MonthCalendar } from '@/ui/calendar/MonthCalendar';
import { MonthGrid } from '@/ui/calendar/MonthGrid';
import { nameOfMonth } from '@/ui/calendar/months';
import { PlaceMap } from '@/ui/PlaceMap';
import { Text } from '@/ui/Text';

/**
 * Months count from 0, so 3 + index gives April, May and June 2027.
 */
const april = Array.from({ length: 3 }, (_, index) => new Date(2027, 3 + index));
/**
 * The keys are days written as year-month-day. The index shapes one joined run: the 14th starts
 * it, the 16th ends it and the 15th does neither.
 */
const marks = new Map(
  ['2027-04-14', '2027-04-15', '2027-04-16'].map((day, index) => [
    day,
    { color: ACCENT, textColor: THEME.WHITE, startingDay: index === 0, endingDay: index === 2 },
  ]),
);

export function DaysAndPlaces() {
  const [page, setPage] = useState(0);
  // The function is passed, not called, so the time is read once and the grid keeps its month
  // across renders.
  const [today] = useState(schoolTime);
  const [picked, setPicked] = useState<Date>();
  return (
    <>
      <MonthCalendar months={april} page={page} onPage={setPage} marks={marks} />
      <Text kind="heading">{nameOfMonth(today)}</Text>
      <MonthGrid month={today} chosen={picked} onDay={setPicked} />
      <Text>{picked ? toMidDate_noTime(picked) : 'Press a day'}</Text>
      <PlaceMap place={{ latitude: 11.55, longitude: 104.92 }} style={styles.map} />
    </>
  );
}

const styles = StyleSheet.create({ map: { height: 200 } });
