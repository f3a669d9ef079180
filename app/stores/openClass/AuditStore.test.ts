import { cloud, documentRef } from '@/platform/cloud/memory';
import { collectionIn } from '@/platform/cloud/values';
import { AuditStore } from './AuditStore';
import { until } from '../testKit';

const schedule = 'academic_year/t1/schedules/c1';
const entriesBelow = async (path: string) =>
  (await cloud.find(collectionIn(documentRef(path), 'audit_trail'))).documents;

test.each([
  {
    what: 'a class',
    open: (store: AuditStore) =>
      store.auditLogStudentClickSchedule(undefined, 'u1', { key: 'c1', term: { key: 't1' } }),
    path: schedule,
    studentAccount: true,
  },
  {
    what: 'a lesson, for a parent,',
    open: (store: AuditStore) =>
      store.auditLogStudentClickLesson(false, 'u1', { key: 'm1', classKey: 'c1', termKey: 't1', page_key: 1 }),
    path: `${schedule}/materials/m1`,
    studentAccount: false,
  },
])('$what that is opened twice has two entries', async ({ open, path, studentAccount }) => {
  const store = new AuditStore();
  open(store);
  open(store);
  await until(async () => (await entriesBelow(path)).length === 2);
  const [first, second] = await entriesBelow(path);
  expect(first?.fields).toEqual({
    key: first?.id,
    classKey: 'c1',
    termKey: 't1',
    createdDate: expect.any(Date),
    createdBy: 'u1',
    studentAccount,
  });
  expect(second?.id).not.toBe(first?.id);
});
