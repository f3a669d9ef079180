import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings, type TextKey } from '@/foundation/translator';
import { ACCENT, ACCENT_TINT } from '@/ui/accent';
import { type FeatherName, Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { useIsNarrow } from '@/ui/useIsNarrow';
import { Section } from '../Section';

export interface LecturerCallbacks {
  /** Missing until the students of the class are known. */
  onCheckAttendance?: () => unknown;
  onCreateLesson: () => unknown;
  onCreateClasswork: () => unknown;
  onCreateZoom: () => unknown;
  onCreateMaterial: () => unknown;
}

const actions: readonly (readonly [FeatherName, TextKey, keyof LecturerCallbacks])[] = [
  ['user-check', 'attendance', 'onCheckAttendance'],
  ['book-open', 'assignLesson', 'onCreateLesson'],
  ['edit', 'classwork', 'onCreateClasswork'],
  ['video', 'conference', 'onCreateZoom'],
  ['paperclip', 'material', 'onCreateMaterial'],
];

interface Props {
  callbacks: LecturerCallbacks;
  /** Shown, since lecturers often teach one subject in several classes. */
  className: Maybe<string>;
}

/** The actions of a lecturer in the open class. */
export function LecturerActions({ callbacks, className }: Props) {
  const label = useIsNarrow() ? styles.small : styles.label;
  return (
    <Section>
      <View style={styles.heading}>
        <Text kind="heading" style={styles.title}>
          {strings('activity')}
        </Text>
        <Text kind="note" numberOfLines={1} style={styles.name}>
          {className}
        </Text>
      </View>
      <View style={styles.row}>
        {actions.map(([icon, text, name]) => (
          <Touchable
            key={name}
            disabled={!callbacks[name]}
            onPress={callbacks[name]}
            style={[styles.action, !callbacks[name] && styles.closed]}
          >
            <View style={styles.icon}>
              <Icon name={icon} size={20} color={ACCENT} />
            </View>
            <Text caption kind="label" numberOfLines={1} style={label}>
              {strings(text)}
            </Text>
          </Touchable>
        ))}
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flexGrow: 1, flexShrink: 0 },
  name: { flexShrink: 1 },
  // The labels need all the room on small phones, and each as much as it is long.
  row: { flexDirection: 'row', marginHorizontal: -12 },
  action: { flexGrow: 1, flexShrink: 1, alignItems: 'center', gap: 6 },
  closed: { opacity: 0.45 },
  icon: {
    width: 46,
    height: 46,
    // On small phones, short labels leave their room to the long ones.
    marginHorizontal: -2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    backgroundColor: ACCENT_TINT,
  },
  label: { fontSize: THEME.SMALL },
  small: { fontSize: THEME.SMALL - 1 },
});
