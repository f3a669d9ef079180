import type { ActivePlacementTest, Maybe, TestingRegistration } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef } from '@/foundation/refs/testingRefs';
import type { Source } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { readDocument } from '../base/reads';

export interface TestState {
  /** The marker of the part that was started last. Null if none was, or if the test is over. */
  readonly marker: ActivePlacementTest | null;
  /** The registration that the marker names, or without a marker the latest. */
  readonly registration: TestingRegistration | null;
}

/** Reads the state of a student's test. Without a marker, `ownKey` names the registration. */
export async function readState(studentKey: string, source?: Source, ownKey?: Maybe<string>): Promise<TestState> {
  const profile = await readDocument(documentIn(studentProfileRef(), studentKey), source);
  const marker = profile?.placementTest?.startDate ? profile.placementTest : null;
  const key = marker ? marker.testingKey : (ownKey ?? profile?.recent_test_key);
  return { marker, registration: key ? await readDocument(documentIn(accountTestingRef(), key), source) : null };
}
