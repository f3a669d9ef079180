import { StyleSheet } from 'react-native';
import { toDueDateTime } from '@/foundation/formatUtils';
import type { ClassMaterial } from '@/foundation/records';
import { Text } from '@/ui/Text';
import { hasExercise } from './lessonExercise';
import { Section } from '../Section';

interface Props {
  material: ClassMaterial;
  /** What a number of points is followed by, and what stands in place of none. */
  point: string;
  ungraded: string;
  /** Stands before the date. */
  due: string;
}

/** What the exercise of a lesson counts, and until when. */
export function PointsAndDueDate({ material, point, ungraded, due }: Props) {
  if (!hasExercise(material)) return null;
  const { point: points, expire_date, due_date } = material;
  const dueDate = expire_date ?? due_date;
  return (
    <Section style={styles.row}>
      <Text kind="strong">{points ? `${points} ${point}` : ungraded}</Text>
      {dueDate && (
        <Text kind="note" style={styles.date}>
          {due + toDueDateTime(dueDate)}
        </Text>
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 16,
  },
  date: { flexShrink: 1 },
});
