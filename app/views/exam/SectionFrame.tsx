import { type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { column } from '@/ui/column';
import { useCatchSecondTap } from '@/ui/useCatchSecondTap';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ExamFooter } from './ExamFooter';
import type { SectionViewProps, Writing } from './types';
import { ExamNotice, useExam } from './useExam';

interface Props extends Omit<SectionViewProps, 'data' | 'onPageSelected' | 'section'> {
  writing: Writing;
  section: SectionViewProps['section'] | null;
  /** Has to scroll by itself. A sheet over it, such as the topic, belongs here too. */
  children: ReactNode;
}

/** The frame of every section: the instruction above the questions, and buttons to other sections below. */
export function SectionFrame({ writing: { SectionHeader }, section, children, ...rest }: Props) {
  const { examViewOnly } = useExam();
  useCatchSecondTap(true);
  return (
    <View style={styles.page}>
      <View style={styles.header}>{section && <SectionHeader section={section} />}</View>
      <View style={styles.page}>{children}</View>
      {useContext(ExamNotice)}
      <ExamFooter
        isLastSection={rest.isLastSection}
        text={examViewOnly ? strings('back') : undefined}
        onMove={rest.onMoveQuestion}
        onSubmit={rest.onSubmit}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: {
    ...column,
    paddingTop: 12,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
});
