import { quietly } from '@/foundation/log';
import type { AcademicTerm, Account, AuthorSummary, ClassSchedule, Maybe } from '@/foundation/records';
import { employeesRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { alert } from '@/platform/alerts';
import { documentIn } from '@/platform/cloud/values';
import { loading } from '../base/actions';
import { readDocument } from '../base/reads';
import { readStudents } from '../openClass/classStudents';
import { sameClass, withTerm } from '../openClass/sameClass';
import type { LecturerStore } from './LecturerStore';

/** First values for a newly opened class. Otherwise it would show the lists of the former one. */
const nothingKnown = {
  instructor: null,
  peopleStudents: [],
  askedStudents: null,
  loadingGetStudent: true,
  assignedLessons: [],
  loadingLesson: true,
  lastVisibleLesson: null,
  classworkData: [],
  loadingClasswork: true,
  groupWorkData: [],
  loadingGroupWork: true,
  lessons: [],
  loadingSelectLesson: true,
  selectedTopic: null,
  topicComments: [],
  discussions: [],
  comments: [],
  loadingDiscussion: true,
  lastVisibleDiscussion: null,
  attendance: null,
  loadingGetAttendance: true,
  studentCheckIn: [],
  loadingStudentCheckIn: true,
  studentsTimeAttendance: [],
  timeCardOf: null,
  marksOnTheirWay: [],
  savingRemarks: [],
  loadingFetchStudentTimeAttendance: true,
} satisfies Partial<LecturerStore>;

/** Reads the students of the class's batch. */
async function learnStudents(store: LecturerStore): Promise<boolean> {
  const { selectedCourse } = store;
  if (!selectedCourse) {
    alert('Invalid Course', 'Please check support for more information.');
    return false;
  }
  const isSameClass = sameClass(store);
  const found = selectedCourse.batch ? await readStudents(selectedCourse.batch.key) : [];
  if (isSameClass()) store.peopleStudents = found;
  return isSameClass();
}

export const openClass = {
  /** Opens a class of the lecturer for the given day of the week. */
  fetchLecturerClassManager(
    this: LecturerStore,
    _term: Maybe<AcademicTerm>,
    schedule: ClassSchedule,
    dayName: string,
    account: Account,
    navigation: Navigation,
  ) {
    this.ofClass.releaseAll();
    Object.assign(this, nothingKnown);
    this.lecturerAccount = account;
    this.uid = account.key ?? '';
    this.selectedDayName = dayName;
    this.selectedCourse = withTerm(schedule);
    this.isEnglishClass = !!schedule.schedule_subject?.book;
    this.term = this.selectedCourse.term;
    if (schedule.instructor) quietly('teacher', this.fetchInstructor(schedule.instructor.key));
    navigation.navigate('LECTURER_TAB');
  },

  async fetchInstructor(this: LecturerStore, employeeKey: string) {
    const isSameClass = sameClass(this);
    const instructor = await readDocument(documentIn(employeesRef(), employeeKey));
    if (isSameClass()) this.instructor = instructor;
  },

  /** Reads the students once for all tabs of the open class. Returns whether they are known now. */
  async fetchStudentsInSchedule(this: LecturerStore): Promise<boolean> {
    const asked = (this.askedStudents ??= this.fetchStudents());
    const isKnown = await asked.catch((error) => {
      // The next tab tries again.
      if (this.askedStudents === asked) this.askedStudents = null;
      throw error;
    });
    if (isKnown) this.loadingPeople = false;
    return isKnown;
  },

  fetchSelectedChatRoom(this: LecturerStore, partner: AuthorSummary, navigation: Navigation) {
    this.clearChat();
    this.selectedChatRoom = partner;
    navigation.navigate('LECTURER_CHAT_ROOM', { isTeacher: false });
  },

  /** Reads the students anew. */
  fetchStudents(this: LecturerStore): Promise<boolean> {
    return loading(this, 'loadingGetStudent', () => learnStudents(this));
  },
};
