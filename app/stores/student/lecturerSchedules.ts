import { groupBy } from '@/foundation/commonUtils';
import { quietly } from '@/foundation/log';
import type { ClassSchedule, Maybe } from '@/foundation/records';
import type { Query } from '@/platform/cloud';
import { loading } from '../base/actions';
import { readLists, watchList } from '../base/reads';
import { type Done, followDays, pickToday, type Schedules, schedulesRef } from './schedules';
import type { StudentStore } from './StudentStore';

/** Only the first entry for each class and hour. */
const onceByHour = (schedules: Schedules) => groupBy(schedules, 'key', 'session.fromHoursNumber');

const currentTerms = ({ academicTerm, academicYear }: StudentStore) => [academicTerm?.key, academicYear?.key];

/**
 * A lecturer's classes in the given term, or without one in the current term and year. `done` gets the list that is
 * shown, also after a failure.
 */
export const lecturerSchedules = {
  fetchTeacherSchedules(this: StudentStore, termKey?: Maybe<string>, done?: Done) {
    const { uid } = this;
    const taught = (term: Maybe<string>): Query<ClassSchedule> => ({
      ...schedulesRef(term),
      where: [['instructor.key', '==', uid]],
    });
    return loading(this, 'loadingSchedule', async (isCurrent) => {
      try {
        const found = await readLists((termKey ? [termKey] : currentTerms(this)).map(taught));
        if (isCurrent()) this.schedules = onceByHour(found);
      } finally {
        if (isCurrent()) done?.(this.schedules);
      }
    });
  },

  /** Adds the classes in which the lecturer assists. */
  fetchAssistantSchedules(this: StudentStore, termKey?: Maybe<string>, done?: Done): Promise<void> {
    const { uid } = this;
    const assisted = (term: Maybe<string>): Query<ClassSchedule> => ({
      ...schedulesRef(term),
      where: [['instructorKeys', 'array-contains', uid]],
    });
    const add = async (found: Schedules) => {
      this.schedules = onceByHour([...found, ...this.schedules]);
      await pickToday(this);
      done?.(this.schedules);
    };
    followDays(this);
    this.watchers.release('assisted classes');
    return loading(this, 'loadingSchedule', async (isCurrent) => {
      try {
        if (termKey) {
          const added = (found: Schedules) => quietly('classes of the day', add(found));
          return await watchList(this.watchers, 'assisted classes', assisted(termKey), added);
        }
        const found = await readLists(currentTerms(this).map(assisted));
        if (isCurrent()) await add(found);
      } catch (error) {
        if (isCurrent()) done?.(this.schedules);
        throw error;
      }
    });
  },
};
