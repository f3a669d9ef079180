import { toDateKey } from '@/foundation/commonUtils';
import type { ClassworkAssignment } from '@/foundation/records';

export const deadlineOf = ({ expire_date, due_date }: ClassworkAssignment) => expire_date ?? due_date;

/** The whole day of the deadline is still in time. */
export const isExpired = (work: ClassworkAssignment, now: Date): boolean => {
  const deadline = deadlineOf(work);
  return !!deadline && toDateKey(now) > toDateKey(deadline);
};
