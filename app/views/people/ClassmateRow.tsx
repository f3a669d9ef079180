import type { ClassStudent } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { Icon } from '@/ui/Icon';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { PersonRow } from './PersonRow';
import { useProfile } from './useProfile';

interface Props {
  item: ClassStudent;
  /** For lecturers: shows the student's ID. */
  isLecturer?: boolean;
  /** Opens a chat. It is given the photo that the row shows. Without it, the row can't be pressed. */
  onPress?: (photo: string | null) => unknown;
}

/** Somebody of a class, with their own name and photo. */
export function ClassmateRow({ item, isLecturer, onPress }: Props) {
  const profile = useProfile(item);
  if (profile === undefined) return <CardPlaceholder />;
  return (
    <PersonRow
      person={profile}
      name={item.key}
      hasId={isLecturer}
      onPress={onPress && (() => onPress(profile?.fileUrl ?? null))}
    >
      {onPress && <Icon name="message-circle" size={20} color={THEME.SUB_TEXT} />}
    </PersonRow>
  );
}
