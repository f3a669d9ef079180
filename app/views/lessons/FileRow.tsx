import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { ACCENT, ACCENT_TINT } from '@/ui/accent';
import { type FeatherName, Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';

interface Props {
  icon: FeatherName;
  /** Replaces the icon. */
  picture?: ReactNode;
  name: Maybe<string>;
  note: Maybe<string>;
  /** Shown at the end, for example a button. */
  children?: ReactNode;
}

/** A file of a lesson. */
export const FileRow = ({ icon, picture, name, note, children }: Props) => (
  <View style={styles.row}>
    {picture ?? (
      <View style={styles.icon}>
        <Icon name={icon} size={20} color={ACCENT} />
      </View>
    )}
    <View style={styles.texts}>
      <Text kind="strong" numberOfLines={2}>
        {name}
      </Text>
      {note ? (
        <Text kind="note" numberOfLines={1}>
          {note}
        </Text>
      ) : null}
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: ACCENT_TINT,
  },
  texts: { flex: 1 },
});
