import { getDayName } from '@/foundation/formatUtils';
import type { SubjectExamWindow } from '@/foundation/records';

/** Whether the exam of a subject can be taken at this time, and whether it is too late. */
export const windowAt = (now: Date, { startDateTime, endDateTime, days }: SubjectExamWindow) => ({
  isOpen: now > startDateTime && now < endDateTime && days?.[getDayName(now)] === true,
  isPast: now >= endDateTime,
});
