import { observer } from 'mobx-react-lite';
import { useCallback, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import type { RunningWork } from '@/foundation/records';
import { examRules } from '@/foundation/tables/examTables';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { Covered } from '@/ui/Covered';
import { LoadingOverlay } from '@/ui/LoadingOverlay';
import { Message } from '@/ui/Message';
import { Page } from '@/ui/Page';
import { ExamCover } from '@/views/exam/ExamCover';
import { ExamFooter } from '@/views/exam/ExamFooter';
import { NoExam } from '@/views/exam/NoExam';
import { SectionFrame } from '@/views/exam/SectionFrame';
import { UnsentAnswers } from '@/views/exam/UnsentAnswers';
import { ExamContext } from '@/views/exam/useExam';
import { AnswerSheet } from './AnswerSheet';
import type { Look } from './looks';
import { RunnerHeader } from './RunnerHeader';
import { SectionDrawer } from './SectionDrawer';
import { useRunningWork } from './useRunningWork';

/** The page of a running work, with one section at a time. */
export const ExamRunner = observer(function ExamRunner({ look }: { look: Look }) {
  const { exam } = useStores();
  // Remembered, since the page is still shown for a moment after the store has dropped the work.
  const [work] = useState(exam.dataExamAndType);
  return work ? <Running look={look} work={work} /> : <NoExam />;
});

const Running = observer(function Running({ look, work }: { look: Look; work: RunningWork }) {
  const { exam } = useStores();
  const [page, setPage] = useState(0);
  const [isListOpen, setListOpen] = useState(false);
  const { clock, moves } = useRunningWork(
    work,
    look,
    useCallback(() => setPage(0), []),
  );
  const { sections, selectedSection: section, selectedSectionQuestion: questions } = exam;
  const SectionView = look.sectionViews[section?.examType?.key ?? 0];
  const cover = exam.handingIn ?? clock.state;
  const openList = () => {
    Keyboard.dismiss();
    setListOpen(true);
  };
  return (
    <ExamContext value={exam}>
      <Covered
        by={cover ? <ExamCover state={cover} onRetry={moves.handIn} /> : exam.uploadProcess && <LoadingOverlay />}
      >
        <Page
          scrolls={false}
          bar={
            <RunnerHeader
              section={{ at: exam.selectedSectionIndex, of: sections.length }}
              question={{ at: page, of: examRules(section).isOnePage ? 1 : questions.length }}
              seconds={clock.seconds}
              onTimeUp={clock.onZero}
              onMenu={openList}
            />
          }
          footer={
            <View style={styles.footer}>
              <UnsentAnswers answers={exam.unsentAnswers()} onRetry={exam.trySendingAnswers} />
              <ExamFooter
                isFirstSection={exam.selectedSectionIndex === 0}
                isLastSection={exam.isLastSection}
                text={exam.examViewOnly ? strings('back') : undefined}
                onMove={moves.onMoveQuestion}
                onSubmit={moves.onSubmit}
              />
            </View>
          }
        >
          {section && SectionView ? (
            <SectionView key={section.key} section={section} data={questions} onPageSelected={setPage} />
          ) : (
            <SectionFrame writing={look.writing} section={section}>
              {(top) => (
                <>
                  {top}
                  <Message />
                </>
              )}
            </SectionFrame>
          )}
        </Page>
        <AnswerSheet look={look} />
        <SectionDrawer
          open={isListOpen}
          onClose={() => setListOpen(false)}
          content={work.data}
          sections={sections}
          selected={exam.selectedSectionIndex}
          onSection={moves.onSection}
          look={look}
        />
      </Covered>
    </ExamContext>
  );
});

const styles = StyleSheet.create({ footer: { gap: 8 } });
