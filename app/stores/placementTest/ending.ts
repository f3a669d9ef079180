import type { ActivePlacementTest } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef } from '@/foundation/refs/testingRefs';
import { cloud, type Write } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { hasSubjects, isHandedIn, subjectAfter, wayOf } from './parts';
import { readState, type TestState } from './state';

const isSame = (marker: ActivePlacementTest, other: ActivePlacementTest | null) =>
  marker.testingKey === other?.testingKey && marker.startDate?.getTime() === other?.startDate?.getTime();

/** Whether this part is still running. Another device may have handed it in or started the next one. */
export const isRunning = (marker: ActivePlacementTest, { marker: latest, registration }: TestState) =>
  isSame(marker, latest) && !(hasSubjects(marker) && isHandedIn(marker, registration));

/** Ends a part at the school, unless that was done already. Returns the state of the test afterwards. */
export async function endPart(studentKey: string, marker: ActivePlacementTest): Promise<TestState> {
  const state = await readState(studentKey, 'server', marker.testingKey);
  const { registration } = state;
  if (!isRunning(marker, state)) return state;
  const next = registration && subjectAfter(marker);
  const used = { used: true, ...(next && { subject_type: next }) };
  const writes: Write[] = [];
  if (registration) writes.push({ update: documentIn(accountTestingRef(), registration.key), fields: used });
  if (!next) writes.push({ update: documentIn(studentProfileRef(), studentKey), fields: { placementTest: null } });
  if (writes.length) await cloud.send(...writes);
  return { marker: next && marker, registration: registration && { ...registration, ...used } };
}

/** The page after a part: the next part, which may be running already, or the end. */
export function pageAfter({ marker, registration }: TestState) {
  if (!marker) return 'CONGRATULATIONS';
  return wayOf(marker, registration, Infinity) === 'runner' ? 'PLACEMENT_TEST_STUDENT' : 'PLACE_MENT_TEST_INFO';
}
