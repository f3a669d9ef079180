/*
 * Connects a page of running work with the stores, the clock and the phone, and returns the clock
 * and the moves for the page to show. Handing in ends in exam.updateExam: onSubmit asks first,
 * handIn calls it directly, and the end of the clock calls it with true. The question goes through
 * the hook's own alert, so that the clock can close it.
 */
import { when } from 'mobx';
import { useEffect, useState } from 'react';
import type { RunningWork } from '@/foundation/records';
import { minutesOf } from '@/foundation/runningExam';
import { strings } from '@/foundation/translator';
import { alert, type ShowAlert } from '@/platform/alerts';
import { watchAppState } from '@/platform/appState';
import { holdPhoneUpright, letTurn } from '@/platform/orientation';
import { type Stores, useStores } from '@/stores';
import { rootNavigation, useAppNavigation, useHeldPage } from '@/ui/navigation';
import { useOwnAlert } from '@/ui/useOwnAlert';
import { useExamClock } from '@/views/exam/useExamClock';
import type { Look } from './looks';

/** The ways to other sections and to the end. */
function movesOf({ exam }: Stores, ask: ShowAlert) {
  function onSection(place: number) {
    exam.fetchSelectedIndex(place);
    exam.resetState?.();
  }
  const handIn = () => void exam.updateExam();
  const onSubmit = () =>
    ask(
      strings('submitExam'),
      strings('doYouReallyWantToSubmit'),
      [
        { text: strings('no'), style: 'cancel' },
        { text: strings('ok'), style: 'destructive', onPress: handIn },
      ],
      { cancelable: true },
    );
  // With 3 sections, 'next' from index 2 gives 3, which is no section, so the student is asked
  // about handing in. 'prev' from 0 gives -1 and does nothing.
  function onMoveQuestion(to: 'prev' | 'next') {
    const place = exam.selectedSectionIndex + (to === 'next' ? 1 : -1);
    if (place >= exam.sections.length) onSubmit();
    else if (place >= 0) onSection(place);
  }
  return { handIn, onMoveQuestion, onSection, onSubmit };
}

/** Controls the page of a running work: its clock, its end, and that the student can't leave it by accident. */
export function useRunningWork(work: RunningWork, look: Look, showFirst: () => void) {
  const stores = useStores();
  const { exam, student } = stores;
  const { classworkKey, startDate } = work;
  const { uid } = student;
  const navigation = useAppNavigation();
  const question = useOwnAlert();
  // State keeps the first result, so the moves stay the same functions across renders. They read
  // the index and the sections when they are called.
  const [moves] = useState(() => movesOf(stores, question.show));
  useHeldPage();

  useEffect(() => {
    letTurn();
    return holdPhoneUpright;
  }, []);
  useEffect(() => {
    exam.fetchResetState(showFirst);
    exam.fetchExamNavigation(navigation);
  }, [exam, navigation, showFirst]);
  useEffect(() => {
    student.fetchStudentExamGradeSnapshot(classworkKey, rootNavigation);
    return student.unsubscribeFetchStudentExamGradeSnapshot;
  }, [student, classworkKey]);
  // The system may end an app in the background without notice, so typed answers are saved on the
  // way there.
  useEffect(() => watchAppState((state) => state === 'background' && void exam.saveTypedAnswers()), [exam]);

  const clock = useExamClock({
    uid,
    startDate,
    minutes: minutesOf(work),
    async onEnd() {
      // A question left open would still offer to hand in work that is handed in below.
      question.close();
      // Photos that were chosen in time are part of the work.
      await when(() => !student.process && !exam.uploadProcess);
      // The alert isn't awaited: the work is handed in whether or not the student presses
      // anything.
      alert(...look.timeOut());
      void exam.updateExam(true);
    },
  });
  return { clock, moves };
}
