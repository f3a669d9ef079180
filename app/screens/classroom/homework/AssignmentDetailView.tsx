import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { toDueDateTime } from '@/foundation/formatUtils';
import type { ClassworkAssignment, StudentClasswork } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Covered } from '@/ui/Covered';
import { CenteredHeaderBar } from '@/ui/headers/CenteredHeaderBar';
import { LoadingOverlay } from '@/ui/LoadingOverlay';
import { Notice } from '@/ui/Notice';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { deadlineOf } from '@/views/homework/deadline';
import { WorkContent } from '@/views/homework/WorkContent';
import { Section } from '@/views/Section';
import { gradeText } from './workTexts';
import { column } from '@/ui/column';
import { Scroller } from '@/ui/Scroller';

interface Props {
  data: ClassworkAssignment;
  /** The state of the student's own submission. */
  reading: Reading;
  /** The student's copy of the work, if it has a grade. */
  graded: Partial<StudentClasswork> | null;
  /** The teacher's file is being opened. */
  downloadProgress: boolean;
  /** The student's work is being handed in. */
  progressSubmitAssignment: boolean;
  onShare: () => unknown;
  onGoBack: () => unknown;
  /** A sheet at the bottom of the page for the student's submission. */
  children: ReactNode;
}

/** A work of a class. */
export function AssignmentDetailView({ data: work, reading, graded, children, ...rest }: Props) {
  const { lessonType } = work.classworkData ?? work;
  const deadline = deadlineOf(work);
  return (
    <Covered by={rest.progressSubmitAssignment && <LoadingOverlay />}>
      <Page
        scrolls={false}
        bar={<CenteredHeaderBar onGoBack={rest.onGoBack} title={lessonType?.text} backgroundColor={THEME.WHITE} />}
      >
        <Scroller contentContainerStyle={styles.content}>
          <Notice {...reading} />
          <WorkContent
            work={work}
            points={work.point ? `${work.point} ${strings('pt')}` : strings('ungraded')}
            deadline={deadline && `Due: ${toDueDateTime(deadline)}`}
            opening={rest.downloadProgress}
            onOpen={rest.onShare}
            grade={
              graded && (
                <View style={styles.grade}>
                  <Text kind="heading" role="none" color={ACCENT}>
                    {gradeText(graded.grade)}
                  </Text>
                  {graded.gradeDate && <Text kind="note">{toDueDateTime(graded.gradeDate)}</Text>}
                </View>
              )
            }
          >
            {graded?.remark && (
              <Section title={strings('message')}>
                <Text selectable>{graded.remark}</Text>
              </Section>
            )}
          </WorkContent>
        </Scroller>
        {children}
      </Page>
    </Covered>
  );
}

const styles = StyleSheet.create({
  content: {
    ...column,
    gap: 14,
    padding: THEME.BODY_HORIZONTAL,
    // Leaves room for the sheet.
    paddingBottom: 140,
  },
  grade: { alignItems: 'flex-end' },
});
