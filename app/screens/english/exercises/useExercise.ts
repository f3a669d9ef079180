import { type RouteProp, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import type { ExerciseRoute } from '@/foundation/englishExercises';
import type { Keyed } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import { ExerciseVisit, type MakePages } from '@/stores/english/ExerciseVisit';
import { useWhenUncovered } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';

/** Opens the chosen exercise. It opens again when the student returns from a later one. */
export function useExercise<Item extends Keyed, Given>(makePages: MakePages<Item>, waitsAtEnd?: boolean) {
  const { student } = useStores();
  const chosen = useRoute<RouteProp<Routes, ExerciseRoute>>().params?.chosen;
  const [visit] = useState(() => new ExerciseVisit<Item, Given>(student, makePages, waitsAtEnd, chosen));
  const [turn, setTurn] = useState(0);
  const reading = useLoad(`exercise ${turn}`, visit.open);
  useWhenUncovered(() => {
    visit.setListed(false);
    if (visit.isLeft) setTurn((former) => former + 1);
  });
  return { visit, reading };
}
