import { type FieldPath, type Identified, orderByAsc } from '@/foundation/commonUtils';
import type { ClassStudent } from '@/foundation/records';
import { type Key, levelRef } from '@/foundation/refs/cloudRefs';
import type { Source } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { readList } from '../base/reads';

/**
 * The students of a batch by name. They are sorted on the device, since the cloud would leave out those who were imported
 * without a full name.
 */
export async function readStudents<Row extends ClassStudent>(
  batch: Key,
  source?: Source,
): Promise<readonly Identified<Row>[]> {
  const students = collectionIn<Row>(documentIn(levelRef(), batch), 'students');
  return orderByAsc(await readList(students, source), 'student.full_name' as FieldPath<Identified<Row>>);
}
