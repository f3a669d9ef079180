import { quietly } from '@/foundation/log';
import type { ClassSchedule, SelectedClass } from '@/foundation/records';
import { employeesRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { documentIn } from '@/platform/cloud/values';
import { sameClass, withTerm } from '../openClass/sameClass';
import { readDocument } from '../base/reads';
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

  async fetchInstructor(this: StudentStore, employeeKey: string) {
    const isSameClass = sameClass(this);
    const instructor = await readDocument(documentIn(employeesRef(), employeeKey));
    if (isSameClass()) this.instructor = instructor;
  },

  /** Reads nothing, since the page of the class reads the meeting itself. */
  fetchVideoConferenceLink(this: StudentStore) {
    this.loadingClasswork = false;
  },
};
