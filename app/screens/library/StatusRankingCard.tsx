import { StyleSheet, View } from 'react-native';
import { toNumber } from '@/foundation/commonUtils';
import type { BookClubMember, MyBook } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { storedNumber } from '@/foundation/typedDigits';
import { Text } from '@/ui/Text';
import { ReadingGauge } from './ReadingGauge';

/** Milliseconds as hours and minutes. It starts again from zero after a day. */
const clock = (time: unknown) => new Date(toNumber(time)).toISOString().slice(11, 16);

interface Props {
  book: Partial<MyBook>;
  assessment: BookClubMember['assessment'];
}

/** The progress in the current book, and the student's results so far. */
export function StatusRankingCard({ book, assessment }: Props) {
  const { totalMyBooks, passedBook, wordsRead, readTime, listenTime, quizAverage } = assessment ?? {};
  const rows = [
    [
      ['MY BOOK', totalMyBooks, 'total'],
      ['PASSED BOOK', passedBook, 'total'],
      ['WORDS READ', wordsRead, 'words'],
    ],
    [
      ['READ TIME', clock(readTime), '(hh:mm)'],
      ['LISTEN TIME', clock(listenTime), '(hh:mm)'],
      ['QUIZ AVERAGE', storedNumber(quizAverage) === 0 ? 'Pending' : quizAverage, ''],
    ],
  ] as const;
  return (
    <>
      <View style={styles.card}>
        <ReadingGauge title={book.name} valueBack={book.readCompletion} />
      </View>
      <View style={styles.status}>
        <Text kind="heading">Status & Ranking</Text>
        {rows.map((cells, row) => (
          <View key={row} style={[styles.row, row > 0 && styles.below]}>
            {cells.map(([label, value, unit], cell) => (
              <View key={label} style={[styles.cell, cell > 0 && styles.beside]}>
                <Text kind="note" caption style={styles.label}>
                  {label}
                </Text>
                <Text kind="heading" role="none">
                  {value}
                </Text>
                <Text kind="note" caption style={styles.label}>
                  {unit}
                </Text>
              </View>
            ))}
          </View>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: { ...SURFACES.card, alignItems: 'center', padding: 20 },
  status: { gap: 12 },
  row: { flexDirection: 'row' },
  below: { paddingTop: 12, borderTopWidth: 1, borderColor: THEME.BORDER_COLOR },
  cell: { flex: 1, alignItems: 'center', gap: 2 },
  beside: { borderLeftWidth: 1, borderColor: THEME.BORDER_COLOR },
  label: { fontSize: THEME.FONT_S, textAlign: 'center' },
});
