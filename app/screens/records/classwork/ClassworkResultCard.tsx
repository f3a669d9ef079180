import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { toDueDateTime } from '@/foundation/formatUtils';
import type { BatchClassworkResult, ClassworkAssignment } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { GradientBehind } from '@/ui/GradientBehind';
import { Notice } from '@/ui/Notice';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';

const EXAM_WITH_TIME = 1;

interface Props {
  work: ClassworkAssignment;
  readResult: (classworkKey: string, done: (result?: BatchClassworkResult) => void) => Promise<unknown>;
}

/** A homework with its points. */
export function ClassworkResultCard({ work, readResult }: Props) {
  const [result, setResult] = useState<BatchClassworkResult>();
  const reading = useLoad(`result of ${work.key}`, () => readResult(work.key, setResult));
  const { classworkData: content } = work;
  const grade = result?.grade;
  const isKnown = !reading.loading && !reading.problem;
  return (
    <View style={styles.card}>
      <GradientBehind colors={content?.examType?.key === EXAM_WITH_TIME ? THEME.ACTIVE_LINE : THEME.BLUE_LINE} />
      <View style={styles.row}>
        <Picture source={THEME.GRADE_PIC} size={60} />
        <View style={styles.texts}>
          <Text kind="strong" numberOfLines={1} color={THEME.WHITE}>
            {content?.name}
          </Text>
          <Text kind="label" numberOfLines={1} color={THEME.WHITE}>
            {content?.type?.text ?? content?.examType?.name}
          </Text>
          <Text kind="label" numberOfLines={1} color={THEME.WHITE}>
            {work.expire_date ? `${strings('expiredDate')}: ${toDueDateTime(work.expire_date)}` : strings('noDateLine')}
          </Text>
        </View>
        <View style={styles.points}>
          <Text kind="heading" role="none">
            {work.point}
          </Text>
          <Text kind="note">{strings('pt')}</Text>
        </View>
      </View>
      {isKnown && (
        <Text color={THEME.WHITE}>
          {grade
            ? `${strings('pointResult')}៖ ${grade.grade ?? ''} ${strings('pt')}`
            : strings('teacherHasNotAssignedGradeYet')}
        </Text>
      )}
      <Notice {...reading} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...SURFACES.card, overflow: 'hidden', gap: 10, padding: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
  points: {
    alignItems: 'center',
    minWidth: 52,
    paddingVertical: 6,
    paddingHorizontal: 8,
    borderRadius: 12,
    backgroundColor: THEME.WHITE,
  },
});
