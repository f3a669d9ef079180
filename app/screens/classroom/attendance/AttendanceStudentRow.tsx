import { ActivityIndicator, StyleSheet } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { ClassStudent, StudentCheckIn } from '@/foundation/records';
import { translator } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { ShiftingRow } from '@/ui/ShiftingRows';
import { Text } from '@/ui/Text';
import { PersonRow } from '@/views/people/PersonRow';
import { useProfile } from '@/views/people/useProfile';

interface Props {
  student: ClassStudent['student'];
  /** The student's mark for the selected hour. */
  mark?: Pick<StudentCheckIn, 'checkInStatus'>;
  /** The mark is still on its way to the school. */
  isOnItsWay: boolean;
  /** Gets the name that the row shows. */
  onPress: (name: string) => void;
}

/** A student, and whether they are present. */
export function AttendanceStudentRow({ student, mark, isOnItsWay, onPress }: Props) {
  const profile = useProfile({ student });
  if (profile === undefined) return <CardPlaceholder />;
  const status = mark?.checkInStatus;
  return (
    <ShiftingRow style={styles.row}>
      <PersonRow
        person={profile}
        name={student.key}
        hasId
        onPress={() => onPress(profile?.full_name ?? student.full_name ?? student.key ?? '')}
      >
        {isOnItsWay && <ActivityIndicator color={ACCENT} />}
        {status && (
          <Text kind="label" color={ACCENT}>
            {textIn(translator.locale, status)}
          </Text>
        )}
      </PersonRow>
    </ShiftingRow>
  );
}

const styles = StyleSheet.create({ row: { paddingBottom: 8 } });
