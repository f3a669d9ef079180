import { useRef } from 'react';
import { StyleSheet, type View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Card } from './Card';
import { Icon, type IconName } from './Icon';
import { useRequiredField } from './refuse';
import { Text } from './Text';

interface Props {
  label: string;
  /** The name of what was picked. */
  value?: Maybe<string>;
  /** Shown as long as nothing is picked. */
  placeholder?: string;
  /** Marks the row as wrong. As a text, it also says why. */
  error?: string | boolean;
  /** The form can be sent without it. */
  optional?: boolean;
  /** What was picked can't be sent: `refuse` leads here as if nothing were picked. */
  isWrong?: boolean;
  /** Hints at what the row opens. */
  icon?: IconName;
  onPress: () => unknown;
}

/** A row of a form that shows what was picked and opens the picker. */
export function PickedField({
  label,
  value,
  placeholder = strings('required'),
  error,
  optional,
  isWrong,
  icon = 'chevron-right',
  onPress,
}: Props) {
  const row = useRef<View>(null);
  useRequiredField((!value || !!isWrong) && !optional, () => row.current?.focus());
  return (
    <Card ref={row} onPress={onPress} style={[styles.row, error && styles.wrong]}>
      <Text color={error ? THEME.COLOR_WRONG : THEME.SUB_TEXT} style={styles.label}>
        {label}
      </Text>
      <Text
        kind={value ? 'strong' : 'body'}
        color={value ? THEME.TEXT : THEME.SUB_TEXT}
        numberOfLines={2}
        style={styles.value}
      >
        {value || placeholder}
      </Text>
      <Icon name={icon} size={20} color={THEME.SUB_TEXT} />
    </Card>
  );
}

const styles = StyleSheet.create({
  // As high as an `Input`.
  row: {
    minHeight: 50,
    paddingVertical: 8,
    borderColor: THEME.BORDER_LIGHT_COLOR,
    borderRadius: THEME.CARD_RADIUS,
    boxShadow: 'none',
  },
  wrong: { borderColor: THEME.COLOR_WRONG },
  label: { flexShrink: 0, maxWidth: '50%' },
  value: { flex: 1, textAlign: 'right' },
});
