import type {
  ActivePlacementTest,
  Maybe,
  TestingOptions,
  TestingRegistration,
  TestSubject,
} from '@/foundation/records';
import { ARRAY_SUBJECT_DATA, SUBJECT_DATA } from '@/foundation/tables/commonTables';

// A DEZ or IEP test has a part for each subject, one after the other. Every other test is a single part. While one runs,
// the student's profile has a marker, which stays until the next part begins or the test is over.

export const subjectOf = (test: { readonly subject_type?: Maybe<TestSubject> }): TestSubject =>
  test.subject_type ?? SUBJECT_DATA.khmer;

/** Whether the marker is that of a test with subjects. */
export const hasSubjects = ({ isDEZ, subject_type }: ActivePlacementTest) => !!isDEZ || !!subject_type;

/** What follows the part of a marker. Nothing after the last one. */
export function subjectAfter(marker: ActivePlacementTest): TestSubject | null {
  const { key } = subjectOf(marker);
  if (!hasSubjects(marker) || (marker.isDEZ && key !== SUBJECT_DATA.khmer.key)) return null;
  return ARRAY_SUBJECT_DATA[key] ?? null;
}

const USUAL = 50;

/** How long a part lasts. */
export const minutesOf = (options: Maybe<TestingOptions>, isOfSubject: boolean): number =>
  (isOfSubject && options?.dezTestDuration) || options?.placementTestDuration || USUAL;

/** Whether the school has the marker's part already. */
export function isHandedIn(marker: ActivePlacementTest, registration: Maybe<TestingRegistration>): boolean {
  if (!registration) return false;
  if (!hasSubjects(marker)) return !!registration.used;
  return subjectOf(registration).key !== subjectOf(marker).key;
}

/**
 * Where somebody goes on with a test:
 * - `info`: a part waits to be started
 * - `runner`: a part runs
 * - `remaining`: its time ran out while the app was closed, and another part may follow
 * - `over`: the same, and there is no other part
 */
export type Way = 'info' | 'runner' | 'remaining' | 'over';

/** The one answer for all who lead back into a test. `secondsLeft` goes by the school's clock. */
export function wayOf(
  marker: Maybe<ActivePlacementTest>,
  registration: Maybe<TestingRegistration>,
  secondsLeft: number,
): Way | null {
  if (!marker?.startDate) return registration && !registration.used ? 'info' : null;
  if (isHandedIn(marker, registration)) return hasSubjects(marker) ? 'info' : 'over';
  if (secondsLeft > 0) return 'runner';
  return hasSubjects(marker) ? 'remaining' : 'over';
}
