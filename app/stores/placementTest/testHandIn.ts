import type { ActivePlacementTest, Picked, StudentProfile } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { testerSetsRef } from '@/foundation/refs/testingRefs';
import { documentIn } from '@/platform/cloud/values';
import { type Wish, wishes } from '../answering/handIn';
import type { Kind } from '../outbox/kind';
import { endOf } from './ending';

export interface PartWish extends Wish {
  readonly marker: ActivePlacementTest;
}

/** The wish to hand in a part of a placement test. */
export const testHandIn: Kind<PartWish, Picked, StudentProfile> = {
  ...wishes<PartWish>('tellSchool', ({ what }, other) =>
    other.place.startsWith(`${testerSetsRef(what.marker.testingKey).collection}/`),
  ),
  isPageOpen: ({ testRun }) => !!testRun?.part,
  changes: ({ uid }) => documentIn(studentProfileRef(), uid),
  writes: ({ uid, what }, _isFirst, student) => endOf(uid, what.marker, what, student),
};

/** Each part of a test is handed in once. */
export const placeOfPart = ({ testingKey, startDate }: ActivePlacementTest) => `${testingKey} ${startDate?.getTime()}`;
