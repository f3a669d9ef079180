import { pushToObject } from '@/foundation/commonUtils';
import type { ClassSchedule, SelectedClass } from '@/foundation/records';
import { scheduleRef } from '@/foundation/refs/cloudRefs';
import { cloud, type Release } from '@/platform/cloud';
import { same } from '../base/actions';
import { readDocument } from '../base/reads';
import type { ClassStore } from './classStore';

/** Remembers the open class and the person, and tells later whether both are still the same. */
export const sameClass = (store: ClassStore) =>
  same(
    () => store.uid,
    () => store.selectedClass.key,
  );

export const withTerm = (schedule: ClassSchedule): SelectedClass => ({ ...schedule, term: schedule.academicYear });

/** Watches the document of the open class and calls `onChange` at each change. */
export function watchSelectedClass(
  store: ClassStore,
  kind: string,
  onChange: (schedule: ClassSchedule) => void,
): Release {
  const { term, key } = store.selectedClass;
  return store.ofClass.hold(kind, () =>
    cloud.watch(scheduleRef(term?.key, key), (document) => {
      const schedule = pushToObject(document);
      if (!schedule) return;
      store.selectedClass = withTerm(schedule);
      onChange(schedule);
    }),
  );
}

/** What each class has a counter for. */
type Counted = 'Lesson' | 'Discussion';

/** Watches how many are added to the class from now on. */
export function countAdded(store: ClassStore, kind: Counted): Release {
  store[`totalCurrent${kind}`] = store.selectedClass[`total${kind}`] ?? 0;
  return watchSelectedClass(store, `number of ${kind}`, (schedule) => {
    const added = (schedule[`total${kind}`] ?? 0) - store[`totalCurrent${kind}`];
    store[`total${kind}UpComming`] = Math.max(0, added);
  });
}

/** Starts counting anew, after everything that was added is shown. */
export async function countAnew(store: ClassStore, kind: Counted) {
  const isSameClass = sameClass(store);
  const { term, key } = store.selectedClass;
  const schedule = await readDocument(scheduleRef(term?.key, key));
  if (!isSameClass()) return;
  store[`totalCurrent${kind}`] = schedule?.[`total${kind}`] ?? 0;
  store[`total${kind}UpComming`] = 0;
}
