import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { toMidDate_noTime } from '@/foundation/formatUtils';
import type { Routes } from '@/foundation/routes';
import { schoolTime } from '@/foundation/schoolTime';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { Card } from '@/ui/Card';
import { EmptyState } from '@/ui/EmptyState';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { RemarkBadge } from '@/views/RemarkBadge';

/** The absences or late arrivals of a month. */
export default observer(function ListAttendanceByMonthScreen() {
  const { parent, student } = useStores();
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<Routes, 'LIST_ATTENDANCE_BYMONTH'>>();
  const [today] = useState(schoolTime);
  const { type, date } = params ?? { type: 'absent', date: today };
  const reading = useLoad(`${type} in a month`, () =>
    student.fetchListAttendacebyCurrentMonth(date, type, parent.childAccount),
  );
  return (
    <Page scrolls={false} bar={<GradientHeaderBar title={strings('listAttendace')} onBack={navigation.goBack} />}>
      <List
        {...reading}
        rows={student.listAttendanceByMonth}
        keyOf={({ key }) => key}
        renderRow={({ remark, create_date, schedule_subject, session }) => (
          <Card>
            <View style={styles.when}>
              <Text kind="strong">{toMidDate_noTime(create_date)}</Text>
              {schedule_subject?.subjectName && <Text color={THEME.LINK}>{schedule_subject.subjectName}</Text>}
              {session && <Text kind="note">{`${session.fromHours}-${session.toHours}`}</Text>}
            </View>
            <RemarkBadge name={remark?.name} />
          </Card>
        )}
        empty={<EmptyState title={strings('attendanceNote')} note={strings('noAttendances')} />}
      />
    </Page>
  );
});

const styles = StyleSheet.create({ when: { flex: 1, gap: 2 } });
