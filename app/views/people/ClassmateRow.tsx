import type { ClassStudent } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { Icon } from '@/ui/Icon';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { PersonRow } from './PersonRow';
import { useProfile } from './useProfile';

interface Props {
  item: ClassStudent;
  /** Shows the student's ID, for lecturers. */
  isLecturer?: boolean;
  /** Opens a chat. It gets the photo that the row shows. Without this, the row is no button. */
  onPress?: (photo: string | null) => unknown;
}

/** A person of a class, with the name and photo from their profile. */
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
