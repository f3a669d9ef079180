import { daysObjToArray } from '@/foundation/formatUtils';
import type { ClassSession, SelectedClass } from '@/foundation/records';

/** The hours of a class on this day of the week. */
export const heldOn = ({ sessionItems }: SelectedClass, day: string): readonly ClassSession[] =>
  (sessionItems ?? []).filter((session) =>
    daysObjToArray(session?.days).some((name) => name.toLowerCase() === day.toLowerCase()),
  );
