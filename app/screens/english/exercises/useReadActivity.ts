import { useEffect } from 'react';
import type { MakePages } from '@/stores/exercise/ExerciseVisit';
import { useExercise } from './useExercise';

/** It is one item, which is done when it was opened. */
const onePage: MakePages<{ key: string }> = (_items, { key }) => [{ key }];

/** An activity without questions. `isNext`: after it one goes on, and skips nothing. */
export function useReadActivity(isNext: boolean) {
  const { visit, reading } = useExercise<{ key: string }, never>(onePage);
  const { activity, startDate } = visit;
  useEffect(() => {
    if (activity) visit.markRead(isNext);
  }, [visit, activity, startDate, isNext]);
  return { visit, reading };
}
