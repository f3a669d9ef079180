import { useEffect } from 'react';
import type { ExerciseVisit } from '@/stores/exercise/ExerciseVisit';
import { useWhenCovered } from '@/ui/navigation';

interface Sounding {
  readonly visit: Pick<ExerciseVisit, 'activity' | 'turns'>;
  begin(): void;
  cover(): void;
  close(): void;
}

/** Begins each page that shows, and leaves nothing open or playing behind. */
export function useSounding(exercise: Sounding) {
  const { activity, turns } = exercise.visit;
  useEffect(() => {
    if (activity) exercise.begin();
  }, [exercise, activity, turns]);
  useWhenCovered(exercise.cover);
  useEffect(() => exercise.close, [exercise]);
}
