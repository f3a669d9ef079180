/*
 * Checks the paths and conditions that the reference functions produce, and the order in which
 * `getCacheFirstRef` reports its answers. The path tests compare plain values and need no cloud.
 * Only the last group replaces `cloud.find`, so that the device and the server can each answer or
 * fail as a case demands.
 */
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { createUniqueKey } from '../commonUtils';
import * as refs from './cloudRefs';
import { classworkRef, VideoConferenceLinkRef } from './classRefs';
import { registeredRef } from './registeredRef';

test('paths', () => {
  expect(documentIn(refs.appNewsRef(), 'fair').$ref).toBe('stores/lrd_school/apps_news/fair');
  expect(refs.sysRef().$ref).toBe('stores/lrd_school/sys_apps/classroom');
  expect(classworkRef('term_1', 'math_8a').collection).toBe('academic_year/term_1/schedules/math_8a/classwork');
  // The odd `academics_year` is expected here: stored links would no longer be found if it were
  // aligned with the path above.
  expect(VideoConferenceLinkRef('term_1', 'math_8a').$ref).toBe(
    'academics_year/term_1/schedules/math_8a/link_zoom/math_8a',
  );
  expect(refs.examSectionsQuestionsRef('exam', 'khmer', 'reading')).toEqual({
    collection: 'exam_categories/exam/subjects/khmer/exercises/reading/question_answers',
    limit: 500,
  });
});

// Names that could break a path or make it too long. The last one is 500 times three characters of
// three bytes each, 4500 bytes in all, so the key can't simply contain it.
test.each([
  ['a slash', 'A/B'],
  ['dots', '..'],
  ['lines', '__'],
  ['a thousand letters', 'សុខ'.repeat(500)],
])('a name of %s has a place of its own', (_what, name) => {
  // Two people who differ only in their birthday, by one day, so whatever shortens the name must
  // keep the birthday's difference.
  const [first, second] = ['2010-01-01', '2010-01-02'].map(
    (birthday) => registeredRef(createUniqueKey(name, name, birthday, '')).$ref,
  );
  expect(first).not.toBe(second);
  // No further slash may follow the collection, or the key would point into a deeper path.
  expect(first).toMatch(/^testing_registered\/[^/]*\d$/);
  expect(Buffer.byteLength(first!)).toBeLessThan(1500);
});

test('the Kestavin school keeps its app settings at the root', async () => {
  // The variable has to be set before the import below, since the school is settled when the
  // modules load.
  jest.replaceProperty(process, 'env', { ...process.env, EXPO_PUBLIC_SCHOOL: 'kestavin_school' });
  // A fresh set of modules; the `refs` imported at the top keeps the school it was loaded with.
  await jest.isolateModulesAsync(async () => {
    const { sysRef, sysOptionRef } = await import('./cloudRefs');
    expect(sysRef().$ref).toBe('sys_apps/classroom');
    expect(sysOptionRef().$ref).toBe('stores/kestavin_school/sys_option/general');
  });
});

// `toMatchObject` still compares the arrays in full, so an extra condition would fail the test.
test.each([null, '', undefined])('without a header (%p), all verified invoices that are unpaid', (header) => {
  expect(refs.invoiceRef('student_1001', header)).toMatchObject({
    where: [
      ['isEnrollVerify', '==', true],
      ['isPaid.key', '==', 2],
    ],
    orderBy: [['page_key']],
  });
  expect(refs.invoiceRef('student_1001', 'header_1').where?.[0]).toEqual(['headerRef', '==', 'header_1']);
});

describe('getCacheFirstRef', () => {
  const answer = (fromCache: boolean, ...ids: string[]) => ({
    documents: ids.map((id) => ({ id, fields: {} })),
    fromCache,
  });
  // Stands in a case for a read that fails; the mock throws it instead of returning it.
  const offline = new Error('offline');

  test.each([
    ['a copy, then the news', answer(true, 'old'), answer(false, 'old', 'new'), ['cached 1', 'server 2']],
    ['nothing kept', answer(true), answer(false, 'new'), ['server 1']],
    ['no copy at all', offline, answer(false), ['server 0']],
    ['no connection', answer(true, 'old'), offline, ['cached 1', 'failed']],
  ])('%s', async (_case, cached, server, expected) => {
    jest.spyOn(console, 'warn').mockImplementation();
    // Answers by the source alone, so the query doesn't matter in these cases.
    jest.spyOn(cloud, 'find').mockImplementation(async (_query, source) => {
      const result = source === 'cache' ? cached : server;
      if (result instanceof Error) throw result;
      return result as never;
    });
    const told: string[] = [];
    await refs.getCacheFirstRef(
      refs.appNewsRef(),
      ({ documents }) => told.push(`cached ${documents.length}`),
      ({ documents }) => told.push(`server ${documents.length}`),
      () => told.push('failed'),
    );
    // Compares the whole list, so order counts and an unexpected call fails too: with nothing
    // kept, a `cached 0` before `server 1` would be an error.
    expect(told).toEqual(expected);
  });
});
