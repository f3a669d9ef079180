import type { ClassMaterial } from '@/foundation/records';

/** Only lessons have `exclude`, so a material never has an exercise. */
export const hasExercise = ({ exclude, lesson }: ClassMaterial) => exclude === false && !!lesson?.questions?.length;
