import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import { getKhmerMonth } from '@/foundation/formatUtils';
import { PRESENT_STATUS } from '@/foundation/tables/attendanceTables';
import { MONTH_DATA } from '@/foundation/tables/commonTables';
import { useStores } from '@/stores';
import { recordsOf } from '@/stores/records/gradeRecords';
import { EmptyState } from '@/ui/EmptyState';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { ClassAttendanceCard } from './ClassAttendanceCard';
import { MonthStrip } from './MonthStrip';
import { MonthTotals } from './MonthTotals';

const MONTHS = MONTH_DATA.map(({ name }) => name.toLowerCase());

/** A student's attendance in a month of this year, in total and for each class. */
export default observer(function StudentAttendanceScreen() {
  const { parent, student } = useStores();
  const navigation = useAppNavigation();
  // `choice` changes each time, since the list has to be read again even for the same month.
  const [{ month, choice }, choose] = useState(() => ({ month: schoolTime().getMonth(), choice: 0 }));
  const { parentAccount } = student;
  const followed = parentAccount ? parent : student;
  const isNobody = parentAccount && !parent.childAccount;
  const name = MONTHS[month] ?? '';
  const reading = useLoad(`attendance of ${recordsOf(followed)}, choice ${choice}`, async () => {
    if (!isNobody) await (parentAccount ? parent.fetchAttendanceCount(name) : student.fetchAttendanceCount(name));
  });

  const marks = followed.totalAttendance ?? [];
  const count = (status: { readonly key: number }) =>
    marks.filter(({ checkInStatus }) => checkInStatus?.key === status.key).length;
  const bar = <TitleHeaderBar title={strings('attendanceList')} goBack={navigation.goBack} />;
  if (isNobody) {
    return (
      <Page bar={bar}>
        <EmptyState title={strings('attendanceNote')} note={strings('noAttendances')} />
      </Page>
    );
  }
  return (
    <Page scrolls={false} bar={bar}>
      <List
        {...reading}
        rows={reading.loading || reading.problem ? [] : followed.schedules}
        keyOf={({ key }) => `${choice} ${key}`}
        renderRow={(schedule) => (
          <ClassAttendanceCard
            schedule={schedule}
            marks={marks.filter(
              ({ attendanceData, scheduleKey }) => (attendanceData?.scheduleKey ?? scheduleKey) === schedule.key,
            )}
          />
        )}
        header={
          <>
            <Text kind="heading">{`${strings('monthlyAttendanceReport')}: ${getKhmerMonth(name)}`}</Text>
            <MonthStrip
              months={MONTHS}
              selected={month}
              onSelect={(next) => choose({ month: next, choice: choice + 1 })}
            />
            {!reading.loading && !reading.problem && (
              <MonthTotals present={count(PRESENT_STATUS.PRESENT)} absent={count(PRESENT_STATUS.ABSENT)} />
            )}
          </>
        }
        empty={<></>}
      />
    </Page>
  );
});
