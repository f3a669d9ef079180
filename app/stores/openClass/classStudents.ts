import { type FieldPath, groupBy, type Identified } from '@/foundation/commonUtils';
import type { ClassStudent } from '@/foundation/records';
import { type Key, levelRef } from '@/foundation/refs/cloudRefs';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import type { Source } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { readList } from '../base/reads';

/**
 * The students of a batch by name. They are sorted on the device, since the cloud would leave out those who were imported
 * without a full name. Rows without a student are left out, or they would close every page with the list. So is the
 * second row of somebody who was enrolled twice: it would never count as marked.
 */
export async function readStudents<Row extends ClassStudent>(
  batch: Key,
  source?: Source,
): Promise<readonly Identified<Row>[]> {
  const students = collectionIn<Row>(documentIn(levelRef(), batch), 'students');
  const rows = (await readList(students, source)).filter(({ student }: Partial<Row>) => student);
  return groupBy(rows, 'student.key' as FieldPath<Identified<Row>>, 'student.full_name' as FieldPath<Identified<Row>>);
}

/** Names the student, since several marks may be on their way. */
export const tellNotMarked = ({ full_name, trx_id }: ClassStudent['student']) =>
  alert(full_name ?? trx_id ?? '', strings('markNotSaved'));
