import { StyleSheet, View } from 'react-native';
import { toMidDateTime } from '@/foundation/formatUtils';
import type { AttendanceSession, StudentCheckIn } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { Countdown } from '@/ui/Countdown';
import { sharedStyles } from '@/ui/sharedStyles';
import { Text } from '@/ui/Text';
import { Section } from '../Section';

interface Props {
  session: AttendanceSession;
  /** Seconds until the session ends. They are negative after the end, and 0 as long as the end is not known. */
  timeLeft: number;
  /** The student's own check-in. */
  checkedIn: StudentCheckIn | null;
  /** The check-in waits for a connection. */
  notSentYet?: boolean;
  /** The number of students who have checked in. */
  total: number;
  onCheckIn: () => unknown;
  onEnd: () => unknown;
}

/** Lets a student check in while a session is open. */
export const CheckInCard = ({ session, timeLeft, checkedIn, notSentYet, total, onCheckIn, onEnd }: Props) => (
  <Section>
    <View style={styles.row}>
      <View style={sharedStyles.words}>
        <Text kind="heading">{strings('timeCard')}</Text>
        <Text kind="note">{toMidDateTime(session.created_at)}</Text>
      </View>
      <View style={styles.numbers}>
        {timeLeft !== 0 && (
          <Countdown seconds={timeLeft} onEnd={onEnd} kind="heading" style={styles.clock} color={ACCENT} />
        )}
        <Text kind="note">{`${strings('numStudents')}: ${total}`}</Text>
      </View>
    </View>
    <Text numberOfLines={2}>{session.message ?? ''}</Text>
    <Button
      title={strings(checkedIn ? 'alreadyCheckIn' : notSentYet ? 'notSentYet' : 'check')}
      icon={checkedIn ? 'check-circle' : notSentYet ? 'clock' : 'map-pin'}
      disabled={!!checkedIn || notSentYet}
      onPress={onCheckIn}
    />
    {checkedIn && (
      <Text kind="note" style={styles.time}>
        {toMidDateTime(checkedIn.checkInDate)}
      </Text>
    )}
  </Section>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  numbers: { alignItems: 'flex-end' },
  clock: { fontSize: THEME.FONT_H4 },
  time: { textAlign: 'center' },
});
