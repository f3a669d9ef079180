import { observer } from 'mobx-react-lite';
import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { MonthCalendar } from '@/ui/calendar/MonthCalendar';
import { useLoad } from '@/ui/useLoad';
import { SchoolListPage } from '../SchoolListPage';
import { holidayMarks, holidaysOf } from './holidayMarks';
import { HolidayRow } from './HolidayRow';

const LATER = 50;

/** The months from January of this year on. */
function monthsAround(today: Date) {
  const before = today.getMonth();
  return Array.from({ length: before + 1 + LATER }, (_, index) => new Date(today.getFullYear(), index));
}

/** A calendar with the school's holidays, and below it a list of those in the visible month. */
export default observer(function CalenderScreen() {
  const { home } = useStores();
  const [months] = useState(() => monthsAround(schoolTime()));
  const [page, setPage] = useState(() => schoolTime().getMonth());
  const marks = useMemo(() => holidayMarks(home.holidays), [home.holidays]);
  const reading = useLoad('holidays', home.fetchHoliday);
  return (
    <SchoolListPage
      title={strings('calender')}
      // The calendar can be used while the holidays are read.
      reading={{ ...reading, loading: false }}
      rows={holidaysOf(home.holidays, months[page] ?? schoolTime())}
      keyOf={({ key }) => key}
      renderRow={(holiday) => <HolidayRow holiday={holiday} />}
      header={<MonthCalendar months={months} page={page} onPage={setPage} marks={marks} />}
      empty={<View />}
    />
  );
});
