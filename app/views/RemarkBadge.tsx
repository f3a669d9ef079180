import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { Text } from '@/ui/Text';

const OTHERS = { background: 'rgba(80, 161, 103, 0.3)', words: '#50a167' };
const COLOURS: Readonly<Partial<Record<string, typeof OTHERS>>> = {
  OK: { background: '#b5f4d0', words: '#50a167' },
  L: { background: 'rgba(226, 185, 94, 0.3)', words: '#e2b95e' },
  A: { background: 'rgba(218, 36, 39, 0.3)', words: THEME.COLOR_WRONG },
};

/** Tells whether a student was present, late or absent. The colour depends on the stored `name`, not on `text`. */
export function RemarkBadge({ name, text = name }: { name: Maybe<string>; text?: Maybe<string> }) {
  const { background, words } = COLOURS[name ?? ''] ?? OTHERS;
  return (
    <View style={[styles.badge, { backgroundColor: background }]}>
      <Text kind="label" color={words}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ badge: { borderRadius: 12, paddingVertical: 2, paddingHorizontal: 10 } });
