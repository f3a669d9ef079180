import { StyleSheet, View } from 'react-native';
import type { ClassSchedule, StudentCheckIn } from '@/foundation/records';
import { PRESENT_STATUS } from '@/foundation/tables/attendanceTables';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';

const ROWS = [
  { status: PRESENT_STATUS.PRESENT, colour: '#007df2', icon: 'beenhere', label: 'Attendance' },
  { status: PRESENT_STATUS.ABSENT, colour: '#fc3b29', icon: 'event-busy', label: 'absent' },
  { status: PRESENT_STATUS.PERMISSION, colour: '#35c855', icon: 'event-available', label: 'absentPermission' },
  { status: PRESENT_STATUS.MISSION, colour: '#5855d8', icon: 'rowing', label: 'mission' },
  { status: PRESENT_STATUS.NO_CLASS, colour: '#ff9400', icon: 'report-problem', label: 'absentTeacher' },
] as const;

/** A student's attendance in one class in a month. */
export const ClassAttendanceCard = ({
  schedule,
  marks,
}: {
  schedule: ClassSchedule;
  marks: readonly StudentCheckIn[];
}) => (
  <Card style={styles.card}>
    <Text kind="heading">{schedule.schedule_subject?.subject?.name}</Text>
    {ROWS.map(({ status, colour, icon, label }) => (
      <View key={label} style={styles.row}>
        <View style={[styles.icon, { backgroundColor: colour }]}>
          <Icon name={['MaterialIcons', icon]} size={16} color={THEME.WHITE} />
        </View>
        <Text style={styles.label}>{strings(label)}</Text>
        <Text kind="strong">{marks.filter(({ checkInStatus }) => checkInStatus?.key === status.key).length}</Text>
      </View>
    ))}
  </Card>
);

const styles = StyleSheet.create({
  card: { flexDirection: 'column', alignItems: 'stretch', gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: { width: 28, height: 28, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  label: { flex: 1 },
});
