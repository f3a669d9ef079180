import type { ActivePlacementTest, Maybe, TestingRegistration } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef } from '@/foundation/refs/testingRefs';
import type { Source } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { readDocument } from '../reads';

export interface TestState {
  /** Of the part that began last. Nothing when none did, or the test is over. */
  readonly marker: ActivePlacementTest | null;
  /** The one that the marker names, or else the latest. */
  readonly registration: TestingRegistration | null;
}

/** How it stands with the test of a student. Without a marker, `ownKey` says which registration is meant. */
export async function readState(studentKey: string, source?: Source, ownKey?: Maybe<string>): Promise<TestState> {
  const profile = await readDocument(documentIn(studentProfileRef(), studentKey), source);
  const marker = profile?.placementTest?.startDate ? profile.placementTest : null;
  const key = marker ? marker.testingKey : (ownKey ?? profile?.recent_test_key);
  return { marker, registration: key ? await readDocument(documentIn(accountTestingRef(), key), source) : null };
}
