import { groupBy, pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { ClassSchedule, Maybe } from '@/foundation/records';
import { cloud, type Query } from '@/platform/cloud';
import { loading } from '../actions';
import { readLists } from '../reads';
import { type Done, type Schedules, schedulesRef } from './schedules';
import type { StudentStore } from './StudentStore';

/** Each class once, as it stands first. */
const onceByHour = (schedules: Schedules) => groupBy(schedules, 'key', 'session.fromHoursNumber');

const log = (error: unknown) => logFailure('classes', error);

const currentTerms = ({ academicTerm, academicYear }: StudentStore) => [academicTerm?.key, academicYear?.key];

/** A lecturer's classes: in the given term, or else in the current term and year. */
export const lecturerSchedules = {
  fetchTeacherSchedules(this: StudentStore, termKey?: Maybe<string>, done?: Done) {
    const { uid } = this;
    const taught = (term: Maybe<string>): Query<ClassSchedule> => ({
      ...schedulesRef(term),
      where: [['instructor.key', '==', uid]],
    });
    return loading(this, 'loadingSchedule', async (isCurrent) => {
      const found = await readLists((termKey ? [termKey] : currentTerms(this)).map(taught)).catch(log);
      if (!isCurrent()) return;
      if (found) this.schedules = onceByHour(found);
      done?.(this.schedules);
    });
  },

  /** Adds the classes that the lecturer assists to those that are there. */
  fetchAssistantSchedules(this: StudentStore, termKey?: Maybe<string>, done?: Done) {
    const { uid } = this;
    const assisted = (term: Maybe<string>): Query<ClassSchedule> => ({
      ...schedulesRef(term),
      where: [['instructorKeys', 'array-contains', uid]],
    });
    const add = (found: Schedules) => {
      this.schedules = onceByHour([...found, ...this.schedules]);
      done?.(this.schedules);
    };
    this.watchers.release('assisted classes');
    return loading(this, 'loadingSchedule', async (isCurrent) => {
      if (!termKey) {
        const found = await readLists(currentTerms(this).map(assisted)).catch(log);
        return isCurrent() ? add(found ?? []) : undefined;
      }
      await new Promise<void>((told) =>
        this.watchers.hold('assisted classes', () =>
          cloud.watchQuery(
            assisted(termKey),
            (answer) => told(add(pushToArray(answer))),
            (error) => {
              log(error);
              told(add([]));
            },
          ),
        ),
      );
    });
  },
};
