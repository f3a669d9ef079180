import type { Maybe } from '@/foundation/records';
import { employeesRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';

/**
 * The author with the name in their own record. The school refuses texts under any other name, and may have corrected
 * this one since the text was written.
 */
export async function withOwnName<Author extends { readonly key?: Maybe<string> }>(author: Author): Promise<Author> {
  for (const people of [studentProfileRef(), employeesRef()]) {
    const { fields } = await cloud.get(documentIn(people, author.key), 'server');
    if (fields) return { ...author, full_name: fields.full_name };
  }
  return author;
}
