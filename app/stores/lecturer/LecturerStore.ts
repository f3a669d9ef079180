import { makeAutoObservable, observableRef } from 'mobx';
import type {
  AcademicTerm,
  Account,
  AttendanceSession,
  AuthorSummary,
  ChatMessage,
  ChatRoom,
  ClassMaterial,
  ClassStudent,
  ClassworkAssignment,
  CourseItem,
  CourseLesson,
  DiscussionComment,
  DiscussionPost,
  EmployeeProfile,
  LessonComment,
  Maybe,
  Remark,
  SelectedClass,
  StudentCheckIn,
  TimeCardRow,
} from '@/foundation/records';
import type { Release } from '@/platform/cloud/types';
import { Watchers } from '../actions';
import type { ClassStore } from '../classStore';
import type { Stores } from '../registry';

/** Fields that hold functions are values here, not actions. */
const slots = { unSubscribeClassworkRef: observableRef, unSubscribeGroupWorkRef: observableRef };

/** A lecturer's workspace: the class that is open, and what the lecturer does in it. */
export class LecturerStore implements ClassStore {
  readonly isLecturer = true;
  readonly parentAccount = false;
  lecturerAccount: Account | null = null;
  uid: string | null = '';
  loadingChangePhoto = false;
  loadingUpdateProfile = false;

  // The class that is open, for one day of the week
  selectedCourse: SelectedClass | null = null;
  term: Maybe<AcademicTerm> = null;
  selectedDayName: string | null = null;
  isEnglishClass = false;
  instructor: EmployeeProfile | null = null;
  peopleStudents: readonly ClassStudent[] = [];
  /** No class's students were read yet. */
  loadingPeople = true;
  /** Those of the open class are not known yet. */
  loadingGetStudent = true;

  // What is given to the class
  assignedLessons: readonly ClassMaterial[] = [];
  loadingLesson = true;
  moreLoadingLesson = false;
  refreshLoadingLesson = false;
  lessonOffSite = 15;
  lastVisibleLesson: ClassMaterial | null = null;
  totalCurrentLesson = 0;
  totalLessonUpComming = 0;
  classworkData: readonly ClassworkAssignment[] = [];
  loadingClasswork = true;
  unSubscribeClassworkRef: Release | null = null;
  groupWorkData: readonly ClassworkAssignment[] = [];
  loadingGroupWork = true;
  unSubscribeGroupWorkRef: Release | null = null;

  // What the lecturer can choose from to give it
  lessons: readonly CourseItem[] = [];
  loadingSelectLesson = true;
  loadingAssignLesson = false;
  lessonDeleteProgress = false;
  /** What was given to a class without an answer, and may have arrived. A further try goes on under its key. */
  unanswered: Readonly<{ name: string; key: string }> | null = null;

  // The lesson that is open
  loading = false;
  selectedTopic: ClassMaterial | null = null;
  likeTopicData: readonly string[] = [];
  topicComments: readonly LessonComment[] = [];
  loadingComment = false;
  sectionLesson: readonly CourseLesson[] = [];

  // Discussion, newest first
  discussions: readonly DiscussionPost[] = [];
  comments: readonly DiscussionComment[] = [];
  loadingDiscussion = true;
  moreLoadingDiscussion = false;
  refreshLoadingDiscussion = false;
  loadingPostDiscussion = false;
  discussionOffSite = 15;
  lastVisibleDiscussion: DiscussionPost | null = null;
  totalCurrentDiscussion = 0;
  totalDiscussionUpComming = 0;

  // Chats
  selectedChatRoom: AuthorSummary | null = null;
  chats: readonly ChatMessage[] = [];
  hasOlderChats = false;
  chatRooms: readonly ChatRoom[] = [];
  isUploadingFiles = false;

  // Attendance, and the time card
  attendance: AttendanceSession | null = null;
  loadingGetAttendance = true;
  loadingCreateAttendance = false;
  studentCheckIn: readonly StudentCheckIn[] = [];
  loadingStudentCheckIn = true;
  loadingConfirmCheckIn = false;
  remarkPolicies: readonly Remark[] = [];
  studentsTimeAttendance: readonly TimeCardRow[] = [];
  /** The part of which day they are of. Nothing before all of them are known. */
  timeCardOf: string | null = null;
  /** Students whose remark is being stored. */
  savingRemarks: readonly string[] = [];
  loadingFetchStudentTimeAttendance = true;
  loadingConfirmTimeAttendance = false;

  /** Every watcher of this store. */
  readonly watchers = new Watchers();
  /** Those of the class that is open. Opening another one ends them. */
  readonly ofClass = this.watchers.part();

  constructor(readonly stores: Stores) {
    const plain = {
      stores: false,
      watchers: false,
      ofClass: false,
      isLecturer: false,
      parentAccount: false,
      lessonOffSite: false,
      lastVisibleLesson: false,
      totalCurrentLesson: false,
      discussionOffSite: false,
      lastVisibleDiscussion: false,
    } as const;
    makeAutoObservable(this, { ...slots, ...plain }, { autoBind: true, deep: false });
  }

  /** Under the names that the stores of students and lecturers share. */
  get selectedClass(): SelectedClass {
    return this.selectedCourse ?? {};
  }

  set selectedClass(schedule: SelectedClass) {
    this.selectedCourse = schedule;
  }

  get account(): Account {
    return this.lecturerAccount ?? {};
  }

  get photoUrl(): string | null {
    return this.account.fileUrl || this.account.photoURL || null;
  }

  get data(): readonly ClassMaterial[] {
    return this.assignedLessons;
  }
}
