import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { useColumn } from '@/ui/column';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { HalfRing } from '@/views/HalfRing';

/** The largest size, since it would fill the page of a tablet. */
const LARGEST = 340;

interface Props {
  title?: string;
  /** In percent. */
  valueBack?: number;
}

/** The progress in a book. There are no quizzes yet. */
export function ReadingGauge({ title, valueBack = 0 }: Props) {
  const size = Math.min(useColumn().column - 60, LARGEST);
  return (
    <View style={styles.gauge}>
      <Text kind="heading" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <HalfRing size={size} part={valueBack / 100}>
        <Text kind="heading" role="none" style={[styles.value, { fontSize: size / 5, lineHeight: size / 4.2 }]}>
          {valueBack}%
        </Text>
        <Text kind="note" style={styles.value}>
          Completed
        </Text>
      </HalfRing>
      <Touchable style={styles.quiz}>
        <Text kind="strong" color={THEME.WHITE}>
          Take Quiz
        </Text>
        <Text kind="note" color={THEME.WHITE_SUB}>
          Take quiz to complete book
        </Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  gauge: { alignItems: 'center', gap: 16, width: '100%' },
  title: { maxWidth: '100%' },
  value: { textAlign: 'center' },
  quiz: {
    alignItems: 'center',
    paddingVertical: 8,
    paddingHorizontal: 32,
    borderRadius: THEME.RADIUS_BUTTON,
    backgroundColor: THEME.TEXT,
  },
});
