import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { toHourV2 } from '@/foundation/formatUtils';
import type { Maybe, StudentCheckIn } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type AttendedClass, readAttendedClass } from '@/stores/records/attendedClass';
import { Card } from '@/ui/Card';
import { Notice } from '@/ui/Notice';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { RemarkBadge } from '@/views/RemarkBadge';

/** A check-in with its class. */
export function DayAttendanceRow({ studentKey, record }: { studentKey: Maybe<string>; record: StudentCheckIn }) {
  const [attended, setAttended] = useState<AttendedClass | null>(null);
  const reading = useLoad(`class of ${record.key}`, () => readAttendedClass(studentKey, record).then(setAttended));
  if (reading.loading && !reading.problem) return <CardPlaceholder />;

  const { schedule, session } = attended ?? {};
  return (
    <Card style={styles.card}>
      <View style={styles.names}>
        {attended ? (
          <>
            <Text kind="strong" color={THEME.LINK}>
              {schedule?.schedule_subject?.subject?.name_en}
            </Text>
            {session && <Text>{`${session.fromHours}-${session.toHours}`}</Text>}
            <Text kind="note" style={styles.name}>
              {schedule?.instructor?.full_name}
            </Text>
          </>
        ) : (
          <Notice {...reading} />
        )}
      </View>
      <View style={styles.mark}>
        <RemarkBadge name={record.remark ? record.remark.name : record.checkInStatus?.name} />
        <Text kind="strong" color={THEME.COLOR_CORRECT}>
          {toHourV2(record.create_date ?? record.checkInDate)}
        </Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexWrap: 'wrap' },
  names: { flexGrow: 1, flexShrink: 1, flexBasis: 150, gap: 2 },
  name: { textTransform: 'capitalize' },
  mark: { alignItems: 'flex-end', gap: 6 },
});
