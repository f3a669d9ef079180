import { ActivityIndicator } from 'react-native';
import type { TimeCardRow } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { ACCENT } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { PersonRow } from '@/views/people/PersonRow';
import { useProfile } from '@/views/people/useProfile';
import { RemarkBadge } from '@/views/RemarkBadge';

interface Props {
  row: TimeCardRow;
  isSaving: boolean;
  onPress: () => unknown;
}

/** A student with the valid entry of today. Remarks of the office, such as "P", can't be changed. */
export function TimeCardStudentRow({ row: { student, timeAttendance }, isSaving, onPress }: Props) {
  const profile = useProfile({ student });
  if (profile === undefined) return <CardPlaceholder />;
  const remark = timeAttendance?.remark?.name;
  const isFixed = !!remark && remark !== 'A' && remark !== 'OK';
  return (
    <PersonRow
      person={{ ...student, fileUrl: profile?.fileUrl }}
      name={student.key}
      hasId
      onPress={isSaving || isFixed ? undefined : onPress}
    >
      {remark && <RemarkBadge name={remark} />}
      {isSaving ? <ActivityIndicator color={ACCENT} /> : <Icon name="chevron-right" size={20} color={THEME.SUB_TEXT} />}
    </PersonRow>
  );
}
