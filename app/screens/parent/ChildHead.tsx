/*
 * Shows a child's photo, name and student number side by side at the head of the leave form. A
 * null child is allowed: the photo then gets no file and the number stays blank after its label.
 */
import { StyleSheet, View } from 'react-native';
import { fullName } from '@/foundation/formatUtils';
import type { StudentProfile } from '@/foundation/records';
import { Text } from '@/ui/Text';
import { PersonPhoto } from '@/views/PersonPhoto';

/** The child that the leave request is for. */
export const ChildHead = ({ child }: { child: StudentProfile | null }) => (
  <View style={styles.child}>
    <PersonPhoto fileUrl={child?.fileUrl} size={56} />
    <View style={styles.texts}>
      <Text kind="heading" numberOfLines={2}>
        {fullName(child)}
      </Text>
      <Text kind="note">{`អត្តលេខសិស្ស: ${child?.trx_id ?? ''}`}</Text>
    </View>
  </View>
);

/**
 * The texts fill the width beside the photo, so a long name wraps within two lines.
 */
const styles = StyleSheet.create({
  child: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  texts: { flex: 1 },
});
