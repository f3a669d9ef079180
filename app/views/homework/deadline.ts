import { schoolDayKey } from '@/foundation/commonUtils';
import type { ClassworkAssignment } from '@/foundation/records';

export const deadlineOf = ({ expire_date, due_date }: ClassworkAssignment) => expire_date ?? due_date;

/** A work is still in time on the whole day of its deadline at school. */
export const isExpired = (work: ClassworkAssignment, now: Date): boolean => {
  const deadline = deadlineOf(work);
  return !!deadline && schoolDayKey(now) > schoolDayKey(deadline);
};
