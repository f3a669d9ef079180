import { durationLeft } from '@/services/durationLeft';
import type { Stores } from '../registry';
import { hasSubjects, minutesOf } from './parts';

/** Seconds left of the running part, by the school's clock. */
export async function timeLeft({ student, testing }: Stores, uid: string): Promise<number | null> {
  const { placementTest: marker } = student;
  if (!marker?.startDate) return null;
  await testing.fetchTestingEnvironment();
  return durationLeft(uid, marker.startDate, minutesOf(testing.testingOption, hasSubjects(marker)));
}
