import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { sum } from '@/foundation/commonUtils';
import { htmlToString } from '@/foundation/formatUtils';
import { MATH_TYPE } from '@/foundation/questionContent';
import type { ExerciseRow } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { Card } from '@/ui/Card';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { KatexMathText } from '@/ui/KatexMathText';
import { Ring } from '@/views/Ring';

/** The size of the ring on a tablet. */
const LARGEST = 110;

interface Props {
  rows: readonly ExerciseRow[];
  title: string;
  /** If true, shows how well each question was answered; otherwise only whether it was. */
  isExercise: boolean;
  goBack: () => unknown;
  onSelected: (row: ExerciseRow) => unknown;
}

/** The questions of an exercise, each with its result. */
export const ExerciseItemListView = ({ rows, title, isExercise, goBack, onSelected }: Props) => (
  <Page scrolls={false} bar={<ModalHeader onPress={goBack} title={title} />}>
    <List
      rows={rows}
      keyOf={({ key }) => key}
      header={
        <View style={styles.summary}>
          <View>
            <View style={styles.count}>
              <Text kind="title">{rows.filter(({ completed }) => completed).length}</Text>
              <Text kind="heading" role="none" color={THEME.SUB_TEXT}>{`/${rows.length}`}</Text>
            </View>
            <Text color={THEME.SUB_TEXT}>Exercise</Text>
          </View>
          <Average rows={rows} />
        </View>
      }
      renderRow={(row) => (
        <Card onPress={() => onSelected(row)} style={row.completed != null && styles.answered}>
          <View style={styles.title}>
            {row.mathType?.key === MATH_TYPE.Math.key ? (
              <KatexMathText isMath text={row.title} />
            ) : (
              <Text numberOfLines={2}>{htmlToString(row.title)}</Text>
            )}
          </View>
          <Reached value={isExercise ? row.correct : row.completed} isExercise={isExercise} />
          <Icon name="chevron-right" color={THEME.SUB_TEXT} />
        </Card>
      )}
    />
  </Page>
);

function Average({ rows }: Pick<Props, 'rows'>) {
  const { width } = useWindowDimensions();
  const size = Math.min(width / 5, LARGEST);
  const average = rows.length && sum(rows, 'completed') / rows.length;
  return (
    <View style={styles.average}>
      <Text color={THEME.SUB_TEXT}>Completed</Text>
      <Ring part={average / 100} size={size} thickness={size / 10} colors={['#47B7A7', '#FFD600', '#FD7800']}>
        <Text kind="strong">{`${Math.round(average)}%`}</Text>
      </Ring>
    </View>
  );
}

function Reached({ value, isExercise }: { value: ExerciseRow['correct']; isExercise: boolean }) {
  const verdict = value === 0 ? THEME.COLOR_WRONG : THEME.CORRECT;
  return (
    <View style={styles.reached}>
      {value != null && (
        <>
          <Text kind="strong" color={isExercise ? verdict : THEME.COMPLETED}>{`${value}%`}</Text>
          <Text kind="note">{isExercise ? 'correct' : 'completed'}</Text>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  summary: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  count: { flexDirection: 'row', alignItems: 'baseline' },
  average: { alignItems: 'center', gap: 6 },
  answered: { backgroundColor: THEME.BACKGROUND_PRIMARY },
  title: { flex: 1 },
  reached: { width: 74, alignItems: 'flex-end' },
});
