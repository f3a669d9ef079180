/*
 * Puts the header, the footer and the loading states around an exercise, and reports results over
 * it. Everything is read from the visit, which the screen shares with its own content: its page
 * drives the progress, its unsent answers appear above the footer, and its last check and the end
 * of the lesson bring up the messages. Going on, saving again and jumping to an item are calls
 * back to the visit. Screens differ through the optional props, which add a list, replace its
 * button or lock parts of the frame.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Keyed } from '@/foundation/records';
import type { ExerciseRow } from '@/foundation/routes';
import { SUBMIT_TYPES } from '@/foundation/tables/activityTables';
import type { ExerciseVisit } from '@/stores/english/ExerciseVisit';
import { Awaited } from '@/ui/Awaited';
import { EmptyState } from '@/ui/EmptyState';
import type { IconName } from '@/ui/Icon';
import { LottieLoader } from '@/ui/LottieLoader';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import type { Reading } from '@/ui/useLoad';
import { AnswerFeedbackBanner } from '@/views/AnswerFeedbackBanner';
import { UnsentAnswers } from '@/views/exam/UnsentAnswers';
import { ExerciseFooter } from '@/views/ExerciseFooter';
import { ExerciseHeader } from '@/views/ExerciseHeader';
import { LessonCompleteOverlay } from './LessonCompleteOverlay';

interface Props<Item extends Keyed> {
  visit: ExerciseVisit<Item>;
  reading: Reading;
  /** Adds a list of the items, with these titles. */
  titleOf?: (item: Item, place: number) => string | undefined;
  /** The list only shows which items are done, not how well. */
  isHeard?: boolean;
  /** The part that can't be used while a recording is playing or the student is speaking. */
  locked?: 'header' | 'all' | false;
  /** A button that replaces that of the list. */
  settings?: { readonly icon: IconName; readonly label: string; readonly onPress: () => unknown };
  /** Leaves out the message at the end of a lesson. */
  endsQuietly?: boolean;
  /** Shown when the exercise is loaded. */
  children: ReactNode;
}

/** "Exercise 3", for items whose own title would give away the answer. */
export const exerciseNumber = (_item: unknown, place: number) => `Exercise ${place + 1}`;

/** The frame of all English exercises. */
export const ExerciseFrame = observer(function ExerciseFrame<Item extends Keyed>(props: Props<Item>) {
  const { visit, reading, titleOf, isHeard, locked, settings, endsQuietly, children } = props;
  const navigation = useAppNavigation();
  // The page counts from 0, so the header adds 1: page 2 of 4 items gives 3 / 4 = 0.75. Without
  // items the progress is 0.
  const { activity, items, page } = visit;
  // Until this holds, the children are not mounted. Their elements are still created by the screen
  // beforehand, so the screen has to expect a missing activity.
  const isReady = !!activity && !reading.loading;

  // Reached from the header once the exercise is ready, and only if settings doesn't take over the
  // button. The title function is passed in because the prop itself may be undefined.
  function listItems(title: NonNullable<typeof titleOf>) {
    const rows = items.map((item, place) => {
      // Matched by key, not by place, since results need not be in the order of the items. An item
      // without a result gets null, which stays distinct from a score of 0.
      const score = visit.results.find(({ key }) => key === item.key)?.score ?? null;
      // The item is spread last, so a field of its own called title, completed or correct takes
      // the place of the one computed here.
      return { title: title(item, place), completed: score, correct: score, ...item } as ExerciseRow;
    });
    // Set before leaving for the list, because the recording of an exercise asks visit.isListed
    // whether it should go on.
    visit.setListed(true);
    navigation.navigate('LIST_EXERCISE', {
      DATA: rows,
      MODULE_NAME: activity?.activityTypeName ?? '',
      isExercise: !isHeard,
      // The visit shows items by their index, so the pressed row is looked up by its key. Keys
      // must be unique, or the first match is shown.
      onPress: (row) => visit.show(items.findIndex(({ key }) => key === row.key)),
    });
  }

  // The messages come after the page so that they lie over it. The banner's key is the number of
  // checks: a second wrong answer in a row mounts a new banner instead of leaving the old one
  // unchanged.
  return (
    <View style={styles.all}>
      <Page
        scrolls={false}
        bar={
          <ExerciseHeader
            activity={activity}
            lesson={visit.lesson}
            progress={items.length && (page + 1) / items.length}
            onBack={navigation.goBack}
            onDictionary={() => navigation.navigate('DICTIONARY')}
            onListSubActivity={settings?.onPress ?? (isReady && titleOf ? () => listItems(titleOf) : undefined)}
            rightIcon={settings?.icon}
            rightLabel={settings?.label}
            disabled={!!locked}
          />
        }
        footer={
          <View style={styles.footer}>
            <UnsentAnswers answers={visit.unsent} onRetry={() => visit.save()} />
            <ExerciseFooter
              submitType={visit.isNext ? SUBMIT_TYPES.NEXT : SUBMIT_TYPES.SKIP}
              disabled={!isReady || locked === 'all'}
              onHelp={() => navigation.navigate('HELP')}
              onClick={() => visit.next(navigation)}
            />
          </View>
        }
      >
        {isReady ? children : <NotReady {...reading} />}
      </Page>
      {visit.isCorrect !== null && <AnswerFeedbackBanner key={visit.checks} success={visit.isCorrect} />}
      {visit.endLesson && !endsQuietly && <LessonCompleteOverlay endLesson onHome={navigation.goBack} />}
    </View>
  );
});

/**
 * Covers three cases: still loading, failed, and finished without an activity. The last one gets
 * the empty state, as there is nothing left to wait for.
 */
const NotReady = (reading: Reading) =>
  reading.loading || reading.problem ? (
    <Awaited {...reading}>
      <LottieLoader />
    </Awaited>
  ) : (
    <EmptyState />
  );

const styles = StyleSheet.create({ all: { flex: 1 }, footer: { gap: 8 } });
