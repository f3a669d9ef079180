import type { ActivePlacementTest, Maybe, StudentProfile } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef } from '@/foundation/refs/testingRefs';
import type { Write } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { hasSubjects, isHandedIn, subjectAfter, wayOf } from './parts';
import { type Wish, withoutMarker } from '../answering/handIn';
import { readDocument } from '../base/reads';
import type { TestState } from './state';

const isSame = (marker: ActivePlacementTest, other: ActivePlacementTest | null) =>
  marker.testingKey === other?.testingKey && marker.startDate?.getTime() === other?.startDate?.getTime();

/** Whether this part is still running. Another device may have handed it in or started the next one. */
export const isRunning = (marker: ActivePlacementTest, { marker: latest, registration }: TestState) =>
  isSame(marker, latest) && !(hasSubjects(marker) && isHandedIn(marker, registration));

/** The writes that end a part. Empty if that was done already. `student` is the profile as the school has it. */
export async function endOf(
  studentKey: string,
  marker: ActivePlacementTest,
  wish: Wish,
  student: Maybe<StudentProfile>,
): Promise<readonly Write[]> {
  const registration = await readDocument(documentIn(accountTestingRef(), marker.testingKey), 'server');
  if (!student || !isRunning(marker, { marker: student.placementTest ?? null, registration })) return [];
  const profile = documentIn(studentProfileRef(), studentKey);
  const next = registration && subjectAfter(marker);
  const used = { used: true, ...(next && { subject_type: next }) };
  return [
    ...(registration ? [{ update: documentIn(accountTestingRef(), registration.key), fields: used }] : []),
    ...(next ? [] : [{ update: profile, fields: withoutMarker('placementTest', wish, student) }]),
  ];
}

/** The page after a part: the next part, which may be running already, or the end. */
export function pageAfter({ marker, registration }: TestState) {
  if (!marker) return 'CONGRATULATIONS';
  return wayOf(marker, registration, Infinity) === 'runner' ? 'PLACEMENT_TEST_STUDENT' : 'PLACE_MENT_TEST_INFO';
}
