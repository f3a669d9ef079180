import type { ClassworkAssignment } from '@/foundation/records';
import { isExpired } from './deadline';

test('a work is open until the end of its day, whatever the hour of its deadline', () => {
  const work = { due_date: new Date(2026, 0, 5, 8) } as ClassworkAssignment;
  expect(isExpired(work, new Date(2026, 0, 5, 23, 59))).toBe(false);
  expect(isExpired(work, new Date(2026, 0, 6, 0, 1))).toBe(true);
  expect(isExpired({ ...work, expire_date: new Date(2026, 0, 7) }, new Date(2026, 0, 6))).toBe(false);
  expect(isExpired({ ...work, due_date: null }, new Date(2099, 0, 1))).toBe(false);
});
