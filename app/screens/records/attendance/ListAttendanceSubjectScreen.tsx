import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { toHour, toMidDate_noTime } from '@/foundation/formatUtils';
import { lookUp, strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { ACCENT } from '@/ui/accent';
import { Card } from '@/ui/Card';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { RemarkBadge } from '@/views/RemarkBadge';

/** A student's attendance in one class, the latest first. */
export default observer(function ListAttendanceSubjectScreen() {
  const { parent, student } = useStores();
  const navigation = useAppNavigation();
  const reading = useLoad('attendance of a class', () =>
    student.fetchListAttendanceBySubject(parent.childAccount?.key, parent.selectedSchedule),
  );
  return (
    <Page scrolls={false} bar={<GradientHeaderBar title={strings('checkIn')} onBack={navigation.goBack} />}>
      <List
        {...reading}
        rows={student.listAttendancesBySubject}
        keyOf={({ key }) => key}
        renderRow={({ remark, create_date }) => (
          <Card>
            <View style={styles.when}>
              <Text kind="strong">{toMidDate_noTime(create_date)}</Text>
              <Text color={ACCENT}>{toHour(create_date)}</Text>
            </View>
            <RemarkBadge name={remark?.name} text={remark?.name && lookUp(remark.name)} />
          </Card>
        )}
      />
    </Page>
  );
});

const styles = StyleSheet.create({ when: { flex: 1 } });
