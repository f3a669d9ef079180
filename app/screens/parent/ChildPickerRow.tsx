/*
 * Turns a child's key into a row that can be pressed, by reading the profile from the cloud. The
 * row shows a placeholder until the profile is there, and a press then hands that profile to the
 * caller.
 */
import { StyleSheet, View } from 'react-native';
import { fullName, textIn } from '@/foundation/formatUtils';
import type { StudentProfile } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { THEME } from '@/foundation/theme';
import type { Language } from '@/foundation/translator';
import { documentIn } from '@/platform/cloud/values';
import { Icon } from '@/ui/Icon';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { PersonPhoto } from '@/views/PersonPhoto';
import { useDocument } from '@/views/useDocument';

interface Props {
  childKey: string;
  language: Language;
  /**
   * Gets the loaded profile, so the caller need not read it again by key. It cannot be called
   * while the placeholder is shown.
   */
  onPress: (child: StudentProfile) => unknown;
}

/** One of the children to choose from. */
export function ChildPickerRow({ childKey, language, onPress }: Props) {
  const child = useDocument(documentIn(studentProfileRef(), childKey));
  if (!child) return <CardPlaceholder />;
  // The full Khmer name wins, and otherwise it is joined from its parts, last name first. Empty
  // parts are filtered out before joining: last name `A` and first name `B` give `A B`, and `A`
  // alone gives `A` without a trailing space.
  const khmer = child.khmer_full_name || [child.khmer_last_name, child.khmer_first_name].filter(Boolean).join(' ');
  return (
    <Touchable onPress={() => onPress(child)} style={styles.row}>
      <PersonPhoto fileUrl={child.fileUrl} size={60} />
      <View style={styles.texts}>
        <Text kind="strong" numberOfLines={2}>
          {textIn(language, { name: fullName(child), khName: khmer })}
        </Text>
        <Text kind="note">{child.trx_id}</Text>
      </View>
      <Icon name="chevron-right" color={THEME.BG_PRIMARY} />
    </Touchable>
  );
}

/**
 * The horizontal padding is part of the row, so the touchable area covers it too.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingVertical: 10,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
  texts: { flex: 1 },
});
