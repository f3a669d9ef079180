import { pushToObject } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { ClassSchedule, SelectedClass } from '@/foundation/records';
import { employeesRef, scheduleRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { cloud, type Release } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { same } from '../actions';
import type { StudentStore } from './StudentStore';

/** Before anything of a class was read. What is known of the last one would be shown, or written by, in the next. */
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

/** Whether the same person still has the same class open. */
export const sameClass = (store: StudentStore) =>
  same(
    () => store.uid,
    () => store.selectedClass.key,
  );

const withTerm = (schedule: ClassSchedule): SelectedClass => ({ ...schedule, term: schedule.academicYear });

/** Keeps the class in use as the school has it, and tells each change. */
export function watchSelectedClass(
  store: StudentStore,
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

export const classSelection = {
  /** Nothing of the class that was open before remains: no watcher, no list and no check-in. */
  selectClass(this: StudentStore, schedule: SelectedClass) {
    this.ofClass.releaseAll();
    Object.assign(this, nothingKnown);
    this.selectedClass = schedule;
  },

  fetchClassManager(this: StudentStore, schedule: ClassSchedule, navigation: Navigation) {
    this.selectClass(withTerm(schedule));
    if (schedule.instructor) void this.fetchInstructor(schedule.instructor.key);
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
    const found = await cloud
      .get(documentIn(employeesRef(), employeeKey))
      .catch((error) => logFailure('teacher', error));
    if (found && isSameClass()) this.instructor = pushToObject(found);
  },

  /** The class's own page reads the link of the day. */
  fetchVideoConferenceLink(this: StudentStore) {
    this.loadingClasswork = false;
  },

  fetchUserStatus() {},
};
