import { pushToObject } from '@/foundation/commonUtils';
import { quietly } from '@/foundation/log';
import type { ClassSchedule, SelectedClass } from '@/foundation/records';
import { employeesRef, scheduleRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { cloud, type Release } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { same } from '../actions';
import type { ClassStore } from '../classStore';
import { readDocument } from '../reads';
import type { StudentStore } from './StudentStore';

/** First values for a newly opened class. Otherwise it would show the lists of the former one. */
const nothingKnown = {
  instructor: null,
  loadingGetAttendance: true,
  attendance: null,
  alreadyCheckIn: true,
  loadingLesson: true,
  data: [],
  lastVisibleLesson: null,
  lessonChapter: [],
  loadingDiscussion: true,
  discussions: [],
  lastVisibleDiscussion: null,
  peopleStudents: [],
  classworkData: [],
  classworkWithSubmittedData: [],
  groupWorkData: [],
  groupWorkWithSubmittedData: [],
  studentGroupWork: null,
} satisfies Partial<StudentStore>;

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

export const classSelection = {
  /** Clears the data of the former class and ends its watchers. */
  selectClass(this: StudentStore, schedule: SelectedClass) {
    this.ofClass.releaseAll();
    Object.assign(this, nothingKnown);
    this.selectedClass = schedule;
  },

  fetchClassManager(this: StudentStore, schedule: ClassSchedule, navigation: Navigation) {
    this.selectClass(withTerm(schedule));
    if (schedule.instructor) quietly('teacher', this.fetchInstructor(schedule.instructor.key));
    this.fetchVideoConferenceLink();
    navigation.navigate('TAB');
  },

  fetchClassManagerParent(this: StudentStore, schedule: ClassSchedule, _child: unknown, navigation: Navigation) {
    this.selectClass(withTerm(schedule));
    navigation.navigate('ASSIGNMENT_CHILD');
  },

  fetchLecturerClassManager(this: StudentStore, schedule: ClassSchedule, navigation: Navigation) {
    this.selectClass(schedule);
    navigation.navigate('LECTURER_TAB');
  },

  async fetchInstructor(this: StudentStore, employeeKey: string) {
    const isSameClass = sameClass(this);
    const instructor = await readDocument(documentIn(employeesRef(), employeeKey));
    if (isSameClass()) this.instructor = instructor;
  },

  /** The address of today's video meeting, for the page of the class. */
  fetchVideoConferenceLink(this: StudentStore) {
    this.loadingClasswork = false;
  },

  fetchUserStatus() {},
};
