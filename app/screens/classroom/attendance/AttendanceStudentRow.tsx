import { StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { ClassStudent, StudentCheckIn } from '@/foundation/records';
import { translator } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { Text } from '@/ui/Text';
import { PersonRow } from '@/views/people/PersonRow';
import { useProfile } from '@/views/people/useProfile';

interface Props {
  student: ClassStudent['student'];
  /** The student's mark for the selected hour. */
  mark?: StudentCheckIn;
  onPress: () => unknown;
}

/** A student, and whether they are present. */
export function AttendanceStudentRow({ student, mark, onPress }: Props) {
  const profile = useProfile({ student });
  if (profile === undefined) return <CardPlaceholder />;
  const status = mark?.checkInStatus;
  return (
    <View style={styles.row}>
      <PersonRow person={profile} name={student.key} hasId onPress={onPress}>
        {status && (
          <Text kind="label" color={ACCENT}>
            {textIn(translator.locale, status)}
          </Text>
        )}
      </PersonRow>
    </View>
  );
}

const styles = StyleSheet.create({ row: { paddingBottom: 8 } });
