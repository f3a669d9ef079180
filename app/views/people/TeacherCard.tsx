/*
 * Draws the card of a class's teacher: photo, name, role and phone number. Whether a chat can be
 * opened is up to the caller. The same handler makes the card pressable and brings up the message
 * icon, so the icon is absent when a press would do nothing.
 */
import { StyleSheet, View } from 'react-native';
import { phoneText } from '@/foundation/formatUtils';
import type { InstructorSummary } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT, ACCENT_TINT } from '@/ui/accent';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/Icon';
import { sharedStyles } from '@/ui/sharedStyles';
import { Text } from '@/ui/Text';
import { PersonPhoto } from '../PersonPhoto';

interface Props {
  /**
   * The photo is photoUrl, or fileUrl if the first is missing or an empty string. A phone number
   * that phoneText turns into nothing is shown as the translated word for unknown.
   */
  teacher: InstructorSummary;
  /** Opens a chat. */
  onPress?: () => unknown;
}

/** The teacher of the class, with a button for a chat. */
export const TeacherCard = ({ teacher, onPress }: Props) => (
  <Card onPress={onPress} style={styles.card}>
    <PersonPhoto fileUrl={teacher.photoUrl || teacher.fileUrl} size={56} />
    <View style={[sharedStyles.words, styles.texts]}>
      <Text kind="strong" numberOfLines={2} style={styles.name}>
        {teacher.full_name}
      </Text>
      <View style={styles.row}>
        <Text kind="label" color={ACCENT} style={styles.role}>
          {strings('teacher')}
        </Text>
        <View style={styles.phone}>
          <Icon name="phone" size={14} color={THEME.SUB_TEXT} />
          <Text kind="note">{phoneText(teacher.mobile_phone) || strings('unknown')}</Text>
        </View>
      </View>
    </View>
    {onPress && <Icon name="message-circle" size={20} color={THEME.SUB_TEXT} />}
  </Card>
);

/**
 * The row may wrap, so on a narrow card the phone number moves below the role, 4 apart instead of
 * 12 beside it. Capitalizing changes only how the name is displayed, not the stored text.
 */
const styles = StyleSheet.create({
  card: { flexWrap: 'wrap' },
  texts: { gap: 4 },
  name: { textTransform: 'capitalize' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, rowGap: 4 },
  role: { paddingHorizontal: 10, borderRadius: THEME.RADIUS_BUTTON, backgroundColor: ACCENT_TINT },
  phone: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
