import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';

interface Props {
  /** Says what it is, for example the second photo. */
  label: string;
  /** The file is being uploaded. */
  busy?: boolean;
  onRemove: () => unknown;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A file that was picked for sending and can be removed again. */
export const PickedTile = ({ label, busy, onRemove, children, style }: Props) => (
  <View style={[styles.tile, style]}>
    {children}
    <IconButton
      icon="x"
      label={`${strings('remove')} ${label}`}
      size={18}
      color={THEME.WHITE}
      busy={busy}
      onPress={onRemove}
      style={styles.remove}
    />
  </View>
);

const styles = StyleSheet.create({
  tile: { borderRadius: THEME.CARD_RADIUS, overflow: 'hidden' },
  remove: { position: 'absolute', top: 4, right: 4, width: 36, height: 36, backgroundColor: 'rgba(0,0,0,0.5)' },
});
