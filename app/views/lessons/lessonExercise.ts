import type { ClassMaterial } from '@/foundation/records';

/** Only a lesson says whether its questions count; a plain material never does. */
export const hasExercise = ({ exclude, lesson }: ClassMaterial) => exclude === false && !!lesson?.questions?.length;
