import type {
  ActivePlacementTest,
  Maybe,
  TestingOptions,
  TestingRegistration,
  TestSubject,
} from '@/foundation/records';
import { ARRAY_SUBJECT_DATA, SUBJECT_DATA } from '@/foundation/tables/commonTables';

// DEZ and IEP tests have a part for each subject, one after the other. All other tests are a single part. The student's
// profile has a marker for the running part. It stays there until the next part starts or the test is over.

export const subjectOf = (test: { readonly subject_type?: Maybe<TestSubject> }): TestSubject =>
  test.subject_type ?? SUBJECT_DATA.khmer;

/** Whether the marker belongs to a test with subjects. */
export const hasSubjects = ({ isDEZ, subject_type }: ActivePlacementTest) => !!isDEZ || !!subject_type;

/** The subject after the marker's part. Null after the last one. */
export function subjectAfter(marker: ActivePlacementTest): TestSubject | null {
  const { key } = subjectOf(marker);
  if (!hasSubjects(marker) || (marker.isDEZ && key !== SUBJECT_DATA.khmer.key)) return null;
  return ARRAY_SUBJECT_DATA[key] ?? null;
}

const USUAL = 50;

/** The duration of a part. */
export const minutesOf = (options: Maybe<TestingOptions>, isOfSubject: boolean): number =>
  (isOfSubject && options?.dezTestDuration) || options?.placementTestDuration || USUAL;

/** Whether the marker's part was handed in already. */
export function isHandedIn(marker: ActivePlacementTest, registration: Maybe<TestingRegistration>): boolean {
  if (!registration) return false;
  if (!hasSubjects(marker)) return !!registration.used;
  return subjectOf(registration).key !== subjectOf(marker).key;
}

/**
 * Where an applicant goes on with a test:
 * - `info`: a part can be started
 * - `runner`: a part is running
 * - `remaining`: the time of a part ran out while the app was closed, and another part may follow
 * - `over`: the time of the last part ran out while the app was closed
 */
export type Way = 'info' | 'runner' | 'remaining' | 'over';

/** Decides where an applicant goes on, for all pages that lead there. `secondsLeft` is by the school's clock. */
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
