import { useEffect } from 'react';
import type { ExerciseVisit } from '@/stores/english/ExerciseVisit';
import { useWhenCovered } from '@/ui/navigation';

interface Sounding {
  cover(): void;
  close(): void;
}

/** Starts each page that is shown, and stops all sounds and the microphone when the exercise is left. */
export function useSounding(
  { activity, turns }: Pick<ExerciseVisit, 'activity' | 'turns'>,
  begin: () => void,
  { cover, close }: Sounding,
) {
  useEffect(() => {
    if (activity) begin();
  }, [begin, activity, turns]);
  useWhenCovered(cover);
  useEffect(() => close, [close]);
}
