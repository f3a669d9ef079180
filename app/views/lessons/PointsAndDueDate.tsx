import { StyleSheet } from 'react-native';
import { toDueDateTime } from '@/foundation/formatUtils';
import type { ClassMaterial } from '@/foundation/records';
import { Text } from '@/ui/Text';
import { hasExercise } from './lessonExercise';
import { Section } from '../Section';

interface Props {
  material: ClassMaterial;
  /** The unit behind the points, and the text if there are none. */
  point: string;
  ungraded: string;
  /** The text in front of the date. */
  due: string;
}

/** The points of a lesson's exercise, and its due date. */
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
