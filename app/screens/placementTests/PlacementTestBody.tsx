import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { memo } from 'react';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { tryAnswersAgain, unsentAnswers } from '@/stores/answering/givenAnswers';
import { useTestRun } from '@/stores/placementTest';
import { hasSubjects } from '@/stores/placementTest/parts';
import type { Part } from '@/stores/placementTest/TestRunStore';
import { Covered, Veil } from '@/ui/Covered';
import { EmptyState } from '@/ui/EmptyState';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { useOwnAlert } from '@/ui/useOwnAlert';
import { ExamCover } from '@/views/exam/ExamCover';
import { UnsentAnswers, Warning } from '@/views/exam/UnsentAnswers';
import { useExamClock } from '@/views/exam/useExamClock';
import { CountdownSubmitBar } from './CountdownSubmitBar';
import { generalSections, type Section, subjectSections } from './sections';
import type { SectionProps } from './sections/taking';
import { TakingPart } from './TakingPart';

/** Memoized, so that an answer only draws its own set again. */
const Shown = memo(function Shown({ View: SectionView, set }: SectionProps & { View: Section }) {
  return <SectionView set={set} />;
});

/** The question sets of a part in a list, with the remaining time. */
export const PlacementTestBody = observer(function PlacementTestBody({ part }: { part: Part }) {
  const { outbox } = useStores();
  const run = useTestRun();
  const { marker, minutes, studentKey } = part;
  const sections = hasSubjects(marker) ? subjectSections : generalSections;
  const shown = run.tests.flatMap((set) => {
    const view = sections[set.type?.key ?? 0];
    return view ? [{ set, view }] : [];
  });

  const question = useOwnAlert();
  const clock = useExamClock({
    uid: studentKey,
    startDate: marker.startDate,
    minutes,
    async onEnd() {
      question.close();
      // Photos that were chosen in time are part of the essay.
      await when(() => !run.uploadProcess);
      void run.submitTesting(part, true);
    },
  });
  function ask() {
    const open = run.countUnanswered();
    const text = open ? strings('youhaveQuestionLeft').replace('<remaining>', String(open)) : '';
    const submit = () => void run.submitTesting(part);
    question.show(
      strings('areYouSureToSubmit'),
      text,
      [{ text: strings('no') }, { text: strings('ok'), style: 'cancel', onPress: submit }],
      { cancelable: false },
    );
  }
  const state = run.handingIn === 'refused' ? null : (run.handingIn ?? clock.state);
  const cover = state ?? (run.uploadProcess ? 'going' : null);
  return (
    <Covered by={cover && <ExamCover state={cover} onRetry={ask} />}>
      <TakingPart>
        <Page
          scrolls={false}
          footer={<CountdownSubmitBar seconds={clock.seconds} onTimeUp={clock.onZero} onSubmit={ask} />}
        >
          <Covered by={run.isTimeUp && <Veil />}>
            <List
              rows={shown}
              keyOf={({ set }) => set.key}
              renderRow={({ set, view }) => <Shown View={view} set={set} />}
              empty={<EmptyState />}
            />
          </Covered>
          {run.handingIn === 'refused' ? (
            <Warning icon="alert-circle" text={`${strings('handInRefused')} ${strings('handInRefusedNote')}`} />
          ) : (
            <UnsentAnswers
              answers={unsentAnswers(outbox, 'testAnswer')}
              onRetry={() => tryAnswersAgain(outbox, 'testAnswer')}
            />
          )}
        </Page>
      </TakingPart>
    </Covered>
  );
});
