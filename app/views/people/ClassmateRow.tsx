import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ClassStudent, StudentProfile } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { THEME } from '@/foundation/theme';
import { cloud, CloudError } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/Icon';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { PersonPhoto } from '../PersonPhoto';

type Shown = Pick<StudentProfile, 'full_name' | 'fileUrl' | 'trx_id'>;

/** Lists take down the rows that are far from view, and make them anew when somebody comes back to them. */
const known = new WeakMap<ClassStudent['student'], Shown | null>();

/** Nothing until the school has answered, `null` for somebody who has no profile. */
function useProfile({ student }: ClassStudent) {
  const [profile, setProfile] = useState<Shown | null>();
  useLoad(`profile of ${student.key}`, async () => {
    if (known.has(student)) return;
    try {
      const { fields, fromCache } = await cloud.get(documentIn(studentProfileRef(), student.key));
      if (!fields && fromCache) throw new CloudError('offline');
      known.set(student, fields);
      setProfile(fields);
    } catch (error) {
      // The class's own list knows their name.
      setProfile(student);
      throw error;
    }
  });
  return known.has(student) ? known.get(student) : profile;
}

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
    <Card onPress={onPress && (() => onPress(profile?.fileUrl ?? null))}>
      <PersonPhoto fileUrl={profile?.fileUrl} size={44} />
      <View style={styles.texts}>
        <Text kind="strong" numberOfLines={2} style={styles.name}>
          {profile ? (profile.full_name ?? item.key) : 'Unknown'}
        </Text>
        {isLecturer && <Text kind="note">{`ID: ${profile?.trx_id ?? 'Unknown'}`}</Text>}
      </View>
      {onPress && <Icon name="message-circle" size={20} color={THEME.SUB_TEXT} />}
    </Card>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1 },
  name: { textTransform: 'capitalize' },
});
