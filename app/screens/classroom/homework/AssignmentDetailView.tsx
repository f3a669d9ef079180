import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { toDueDateTime } from '@/foundation/formatUtils';
import type { ClassworkAssignment, StudentClasswork } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { CenteredHeaderBar } from '@/ui/headers/CenteredHeaderBar';
import { LoadingOverlay } from '@/ui/LoadingOverlay';
import { Notice } from '@/ui/Notice';
import { Page } from '@/ui/Page';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { AttachmentPreviewTile } from '@/views/homework/AttachmentPreviewTile';
import { Section } from '@/views/Section';
import { deadlineOf, gradeText } from './workTexts';

interface Props {
  data: ClassworkAssignment;
  /** How it stands with what the student did of it. */
  reading: Reading;
  /** The student's own copy, once it has a grade. */
  graded: StudentClasswork | null;
  /** The teacher's file is being opened. */
  downloadProgress: boolean;
  /** The student's work is being handed in. */
  progressSubmitAssignment: boolean;
  onShare: () => unknown;
  onGoBack: () => unknown;
  /** What the student does with the work, over the foot of the page. */
  children: ReactNode;
}

/** A work that a class was given. */
export function AssignmentDetailView({ data: work, reading, graded, children, ...rest }: Props) {
  const { title, name, instruction, downloadUrl, fileName, lessonType } = work.classworkData ?? work;
  const deadline = deadlineOf(work);
  return (
    <View style={styles.window}>
      <Page
        scrolls={false}
        bar={<CenteredHeaderBar onGoBack={rest.onGoBack} title={lessonType?.text} backgroundColor={THEME.WHITE} />}
      >
        <ScrollView contentContainerStyle={styles.content}>
          <Notice {...reading} />
          <Text kind="title">{title || name}</Text>
          <View style={styles.row}>
            <View style={styles.grow}>
              <Text>{work.point ? `${work.point} ${strings('pt')}` : strings('ungraded')}</Text>
              <Text kind="note">{deadline ? `Due: ${toDueDateTime(deadline)}` : strings('noDeadline')}</Text>
            </View>
            {graded && (
              <View style={styles.grade}>
                <Text kind="heading" role="none" color={ACCENT}>
                  {gradeText(graded.grade)}
                </Text>
                {graded.gradeDate && <Text kind="note">{toDueDateTime(graded.gradeDate)}</Text>}
              </View>
            )}
          </View>
          {graded?.remark && (
            <Section title={strings('message')}>
              <Text selectable>{graded.remark}</Text>
            </Section>
          )}
          {downloadUrl && (
            <Section title={strings('attach')}>
              <AttachmentPreviewTile
                fileName={fileName || 'unknown'}
                preview={rest.downloadProgress}
                previewFile={rest.onShare}
              />
            </Section>
          )}
          {instruction && (
            <Section title={strings('introduction')}>
              <RichText html={instruction} gap={0} />
            </Section>
          )}
        </ScrollView>
        {children}
      </Page>
      {rest.progressSubmitAssignment && <LoadingOverlay />}
    </View>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  content: {
    width: '100%',
    maxWidth: 720,
    alignSelf: 'center',
    gap: 14,
    padding: THEME.BODY_HORIZONTAL,
    // Above the sheet at the foot.
    paddingBottom: 140,
  },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 16 },
  grow: { flex: 1 },
  grade: { alignItems: 'flex-end' },
});
