import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { textIn, toDueDateKhTime } from '@/foundation/formatUtils';
import type { SubjectExamWindow, SubjectScore } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import { CenteredHeaderBar } from '@/ui/headers/CenteredHeaderBar';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';

interface Props {
  /** The name of the exam. */
  name?: string;
  schedule: SubjectExamWindow;
  score: SubjectScore;
  onGoBack: () => void;
  /** The button that starts it. */
  children?: ReactNode;
}

/** One subject of a school exam. */
export function ExamSchoolDetailView({ name, schedule, score, onGoBack, children }: Props) {
  const { subject, grade, duration } = score;
  const points = score.maxScore ?? score.max_score;
  return (
    <Page bar={<CenteredHeaderBar onGoBack={onGoBack} title={name} backgroundColor={THEME.WHITE} />} footer={children}>
      <View style={styles.middle}>
        <Text kind="title" style={styles.text}>
          {textIn(translator.locale, subject)}
        </Text>
        {grade?.name && (
          <Text kind="heading" style={styles.text}>
            {grade.name}
          </Text>
        )}
        <Text style={styles.text}>{`${strings('examDate')}: ${toDueDateKhTime(schedule.exam_date)}`}</Text>
        <Text style={styles.text}>{`${schedule.fromHours ?? ''} - ${schedule.toHours ?? ''}`}</Text>
        <View style={styles.card}>
          <Text kind="strong" style={styles.text}>
            {points ? `${strings('point')}: ${points}` : strings('ungraded')}
          </Text>
          <Text kind="strong" style={styles.text}>
            {`${strings('period')}: ${duration ?? ''} ${strings('minutes')}`}
          </Text>
        </View>
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10 },
  text: { textAlign: 'center' },
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: 32,
    rowGap: 6,
    marginTop: 14,
    padding: 20,
    borderRadius: 16,
    backgroundColor: THEME.WHITE,
  },
});
