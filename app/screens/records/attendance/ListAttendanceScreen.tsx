import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { getKhmerMonth, toMidDate_noTime, toMonth } from '@/foundation/formatUtils';
import { schoolTime } from '@/foundation/schoolTime';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { Card } from '@/ui/Card';
import { DayPicker } from '@/ui/DayPicker';
import { EmptyState } from '@/ui/EmptyState';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { DayAttendanceRow } from './DayAttendanceRow';

/** A student's check-ins of one day, in all classes. */
export default observer(function ListAttendanceScreen() {
  const { auth, parent, student } = useStores();
  const navigation = useAppNavigation();
  const picker = useRef<{ open(): void }>(null);
  const { childAccount: child } = parent;
  // `choice` changes each time, since the list has to be read again even for the same day.
  const [{ day, choice }, setDay] = useState(() => ({ day: schoolTime(), choice: 0 }));
  const reading = useLoad(`attendance of choice ${choice}`, () => student.fetchListAttendance(child, day));
  useEffect(() => student.clearListAttendance, [student]);

  const month = toMonth(day);
  return (
    <Page scrolls={false} bar={<GradientHeaderBar title={strings('attendance')} onBack={navigation.goBack} />}>
      <List
        {...reading}
        rows={student.listAttendances}
        keyOf={({ key }) => key}
        renderRow={(record) => <DayAttendanceRow studentKey={child?.key ?? student.account.key} record={record} />}
        header={
          <>
            <Card style={styles.month}>
              <Text kind="note">{strings('attendanceStatistic')}</Text>
              <Text kind="heading">{auth.language === 'en' ? month : getKhmerMonth(month)}</Text>
            </Card>
            <Card onPress={() => picker.current?.open()}>
              <Icon name="calendar" color={THEME.SUB_TEXT} />
              <Text kind="strong" style={styles.day}>
                {toMidDate_noTime(day)}
              </Text>
              <Icon name="chevron-down" color={THEME.SUB_TEXT} />
            </Card>
            {student.listAttendances.length > 0 && <Text kind="heading">{strings('attendanceNote')}</Text>}
          </>
        }
        empty={<EmptyState title={strings('attendanceNote')} note={strings('noAttendances')} />}
      />
      <DayPicker
        pickerRef={picker}
        date={day}
        label={strings('attendance')}
        onPick={(date) => setDay({ day: date, choice: choice + 1 })}
      />
    </Page>
  );
});

const styles = StyleSheet.create({
  month: { flexDirection: 'column', alignItems: 'flex-start', gap: 2 },
  day: { flex: 1 },
});
