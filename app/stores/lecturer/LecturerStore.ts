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
import { Watchers } from '../base/actions';
import type { ClassStore } from '../openClass/classStore';
import type { Stores } from '../registry';

/** These fields hold functions, which MobX would otherwise take for actions. */
const slots = { unSubscribeClassworkRef: observableRef, unSubscribeGroupWorkRef: observableRef };

export type MarkByHand = Pick<StudentCheckIn, 'studentKey' | 'sessionKey' | 'checkInStatus'>;

/** A lecturer's work in the class that is open. */
export class LecturerStore implements ClassStore {
  readonly isLecturer = true;
  readonly parentAccount = false;
  lecturerAccount: Account | null = null;
  uid: string | null = '';
  loadingChangePhoto = false;
  loadingUpdateProfile = false;

  // The open class, for one day of the week
  selectedCourse: SelectedClass | null = null;
  instructor: EmployeeProfile | null = null;
  peopleStudents: readonly ClassStudent[] = [];
  /** The reading of the students, once a tab of the open class has asked for them. */
  askedStudents: Promise<boolean> | null = null;
  /** True until the students of the open class are known. */
  loadingGetStudent = true;

  // What is assigned to the class
  assignedLessons: readonly ClassMaterial[] = [];
  loadingLesson = true;
  moreLoadingLesson = false;
  refreshLoadingLesson = false;
  lessonOffSite = 15;
  lastVisibleLesson: ClassMaterial | null = null;
  classworkData: readonly ClassworkAssignment[] = [];
  groupWorkData: readonly ClassworkAssignment[] = [];

  // What the lecturer can choose from to assign
  lessons: readonly CourseItem[] = [];
  loadingAssignLesson = false;
  /** Counts the forms that were opened to assign something. */
  assignForm = 0;
  /**
   * An assignment whose answer was lost, so that it may have arrived. The next try uses its key again, and makes no
   * second one. Within the same form this is so for another item too, since the lecturer was told that the first failed.
   */
  unconfirmed: Readonly<{ form: number; place: string; item: string; key: string }> | null = null;

  // The open lesson
  selectedTopic: ClassMaterial | null = null;
  topicComments: readonly LessonComment[] = [];

  // Discussion, newest first
  discussions: readonly DiscussionPost[] = [];
  comments: readonly DiscussionComment[] = [];
  loadingDiscussion = true;
  moreLoadingDiscussion = false;
  refreshLoadingDiscussion = false;
  discussionOffSite = 15;
  lastVisibleDiscussion: DiscussionPost | null = null;

  // Chats
  selectedChatRoom: AuthorSummary | null = null;
  chats: readonly ChatMessage[] = [];
  hasOlderChats = false;

  // Attendance, and the time card
  attendance: AttendanceSession | null = null;
  loadingCreateAttendance = false;
  studentCheckIn: readonly StudentCheckIn[] = [];
  /** The attendance that was set by hand, until it is stored. The latest one stands last. */
  marksOnTheirWay: readonly MarkByHand[] = [];
  remarkPolicies: readonly Remark[] = [];
  studentsTimeAttendance: readonly TimeCardRow[] = [];
  /** The day and part of day for which the list was read. Null until it is complete. */
  timeCardOf: string | null = null;
  /** Keys of the students whose remark is being stored. */
  savingRemarks: readonly string[] = [];
  loadingFetchStudentTimeAttendance = true;
  loadingConfirmTimeAttendance = false;

  /** All watchers of this store. */
  readonly watchers = new Watchers();
  /** Watchers of the open class. They end when another one opens. */
  readonly ofClass = this.watchers.part();

  // No page reads these
  term: Maybe<AcademicTerm> = null;
  selectedDayName: string | null = null;
  isEnglishClass = false;
  /** True until the students of a first class were read. */
  loadingPeople = true;
  totalCurrentLesson = 0;
  totalLessonUpComming = 0;
  loadingClasswork = true;
  unSubscribeClassworkRef: Release | null = null;
  loadingGroupWork = true;
  unSubscribeGroupWorkRef: Release | null = null;
  loadingSelectLesson = true;
  lessonDeleteProgress = false;
  loading = false;
  likeTopicData: readonly string[] = [];
  loadingComment = false;
  sectionLesson: readonly CourseLesson[] = [];
  loadingPostDiscussion = false;
  totalCurrentDiscussion = 0;
  totalDiscussionUpComming = 0;
  chatRooms: readonly ChatRoom[] = [];
  isUploadingFiles = false;
  loadingGetAttendance = true;
  loadingStudentCheckIn = true;
  loadingConfirmCheckIn = false;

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

  /** The open class, by the name that the student store uses too. */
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
