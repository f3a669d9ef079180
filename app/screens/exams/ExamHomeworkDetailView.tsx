import { StyleSheet, View } from 'react-native';
import { toDueDateTime } from '@/foundation/formatUtils';
import type { ClassworkAssignment, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { CenteredHeaderBar } from '@/ui/headers/CenteredHeaderBar';
import { Notice } from '@/ui/Notice';
import { Page } from '@/ui/Page';
import type { Reading } from '@/ui/useLoad';
import { Warning } from '@/views/exam/UnsentAnswers';
import { deadlineOf } from '@/views/homework/deadline';
import { WorkContent } from '@/views/homework/WorkContent';

export interface Assessment {
  /** The work has a grade, or was started before. */
  readonly isDone: boolean;
  readonly isExpired: boolean;
}

interface Props {
  data: ClassworkAssignment;
  /** Nothing until it is known. */
  assessment?: Assessment;
  reading: Reading;
  /** The student has handed it in, but the school does not know it yet. */
  isHandedInLater: boolean;
  /** Missing for people who can't take the work. */
  onStart?: () => unknown;
  /** The teacher's file is being opened. */
  opening: boolean;
  onOpen: () => unknown;
  onGoBack: () => unknown;
}

/** "1 Point", "20 Points". Khmer words have no plural. */
function pointsText(point: Maybe<number>): string {
  if (!point) return strings('ungraded');
  return `${point} ${strings('point')}${point >= 2 && translator.locale === 'en' ? 's' : ''}`;
}

/** The page of an exam or a homework, from which it is started. */
export function ExamHomeworkDetailView({ data: work, assessment, reading, onStart, ...rest }: Props) {
  const { examType } = work.classworkData ?? work;
  const { isDone = false, isExpired = false } = assessment ?? {};
  const deadline = deadlineOf(work);
  const canStart = !!assessment && !isDone && !isExpired && !!work.classworkData?.examType?.name;
  const title = isDone || !examType?.name ? strings('hadDone') : isExpired ? strings('expired') : examType.name;
  const isBusy = !assessment && !reading.problem;
  return (
    <Page
      bar={<CenteredHeaderBar onGoBack={rest.onGoBack} title={examType?.name} backgroundColor={THEME.WHITE} />}
      footer={
        onStart && (
          <View style={styles.footer}>
            {rest.isHandedInLater && <Warning icon="wifi-off" text={strings('handInWaitsNote')} />}
            <Button
              title={title}
              variant={isDone ? 'second' : 'main'}
              busy={isBusy}
              disabled={!canStart}
              onPress={onStart}
            />
          </View>
        )
      }
    >
      <Notice {...reading} />
      <WorkContent
        work={work}
        points={pointsText(work.point)}
        deadline={deadline && `${strings('expiredDate')}: ${toDueDateTime(deadline)}`}
        opening={rest.opening}
        onOpen={rest.onOpen}
      />
    </Page>
  );
}

const styles = StyleSheet.create({ footer: { gap: 8 } });
