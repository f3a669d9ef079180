import { makeAutoObservable, observableRef } from 'mobx';
import type {
  AcademicEnvironment,
  AcademicTerm,
  Account,
  ActivePlacementTest,
  Admission,
  AttendanceMovement,
  AttendanceSession,
  AuthorSummary,
  Campus,
  ChatMessage,
  ChatRoom,
  ClassGroup,
  ClassMaterial,
  ClassSchedule,
  ClassStudent,
  ClassworkAssignment,
  ConversationLine,
  CourseLesson,
  DiscussionComment,
  DiscussionPost,
  EmployeeProfile,
  EnglishLesson,
  EnglishLevel,
  Fields,
  GradeSheet,
  Invoice,
  LessonChapter,
  LessonComment,
  LessonExerciseResult,
  PaymentDiscount,
  ProgramAcademic,
  Progress,
  ResourceActivity,
  SelectedClass,
  SelectedGradeSheet,
  StudentBatch,
  StudentCheckIn,
  StudentClasswork,
  StudiedModule,
  TermSection,
  TestingRegistration,
  TranscriptAdmission,
  TranscriptCourse,
  TranscriptSection,
  WorkDraft,
} from '@/foundation/records';
import type { LoginType } from '@/foundation/routes';
import type { Release, User } from '@/platform/cloud/types';
import { Watchers } from '../base/actions';
import { withContact } from '../lecturer/contact';
import type { ClassStore } from '../openClass/classStore';
import type { GradeOwner } from '../records/gradeRecords';
import type { Stores } from '../registry';

const nothing: Release = () => {};

/** These fields hold functions, which MobX would otherwise take for actions. */
const slots = {
  unsubscribeAccount: observableRef,
  unsubscribeLessonRef: observableRef,
  unSubscribeClassworkRef: observableRef,
  unSubscribeSubmittedClassworkRef: observableRef,
  unSubscribeGroupWorkRef: observableRef,
  unSubscribeSubmittedGroupWorkRef: observableRef,
  unSubscribeGroupsWorkRef: observableRef,
  unsubscribeFetchStudentExamGradeSnapshot: observableRef,
  getAvailableAttendanceRef: observableRef,
  studentAttendanceRef: observableRef,
  unSubscribeStudentLevel: observableRef,
  unSubscribeLessonModules: observableRef,
  unSubscribeSkillsModules: observableRef,
  unSubscribeProfile: observableRef,
  unSubscribeMaterial: observableRef,
  unSubscribeVideoConferenceLinkRef: observableRef,
  enrollRef: observableRef,
};

/**
 * The person who is signed in, and everything that a student's pages show. The store's actions are in the files beside
 * this one.
 */
export class StudentStore implements ClassStore, GradeOwner {
  readonly isLecturer = false;

  // The person who is signed in
  user: User | null = null;
  /** Also the key of the profile. */
  uid: string | null = '';
  /** The profile as the school has it, as far as this device knows. */
  storedAccount: Account = {};
  loginType: LoginType | null = null;
  teacherAccount = false;
  parentAccount = false;
  config: AcademicEnvironment | null = null;
  /** The current year or term. The paths of all classes begin with its key. */
  term: AcademicTerm | null = null;
  academicYear: AcademicTerm | null = null;
  academicTerm: AcademicTerm | null = null;
  programAcademic: ProgramAcademic | null = null;
  studentBatch: StudentBatch | null = null;
  placementTest: ActivePlacementTest | null = null;
  campusData: Campus | null = null;
  batchKey = '';

  loadingProfile = false;
  /**
   * True during a sign-out and while the result of an English exercise is sent. Exams don't hand themselves in then.
   */
  process = false;
  signingOut = false;
  loadingChangePhoto = false;

  // Classes
  schedules: readonly ClassSchedule[] = [];
  todaySchedules: readonly ClassSchedule[] = [];
  /** One class for each batch. */
  groupByBatch: readonly ClassSchedule[] = [];
  englishSchedules: readonly ClassSchedule[] = [];
  loadingSchedule = false;
  selectedClass: SelectedClass = {};
  allTermAsSection: readonly TermSection[] = [];

  // Lessons of the selected class, newest first
  selectedTopic: ClassMaterial | null = null;
  data: readonly ClassMaterial[] = [];
  topicComments: readonly LessonComment[] = [];
  loadingLesson = true;
  moreLoadingLesson = false;
  refreshLoadingLesson = false;
  lessonOffSite = 5;
  /** Where the next page starts. Null at the end of the list. */
  lastVisibleLesson: ClassMaterial | null = null;

  // Discussion of the selected class, newest first
  discussions: readonly DiscussionPost[] = [];
  comments: readonly DiscussionComment[] = [];
  loadingDiscussion = true;
  moreLoadingDiscussion = false;
  refreshLoadingDiscussion = false;
  discussionOffSite = 3;
  lastVisibleDiscussion: DiscussionPost | null = null;

  // People and chats
  selectedChatRoom: AuthorSummary | null = null;
  chats: readonly ChatMessage[] = [];
  hasOlderChats = false;
  peopleStudents: readonly ClassStudent[] = [];

  // Homework
  classworkData: readonly ClassworkAssignment[] = [];
  classworkWithSubmittedData: readonly ClassworkAssignment[] = [];
  groupWorkData: readonly ClassworkAssignment[] = [];
  groupWorkWithSubmittedData: readonly ClassworkAssignment[] = [];
  studentAssignment: Partial<StudentClasswork> = {};
  /** The key of the work that `studentAssignment` belongs to. */
  shownWork: string | null = null;
  progressSubmitAssignment = false;
  /** Changes that are not handed in yet, by the key of the work. They stay when its page is closed. */
  workDrafts: Readonly<Record<string, WorkDraft | undefined>> = {};
  exerciseAnswer: LessonExerciseResult | null = null;
  exerciseScore = 0;

  // Check-in
  attendance: AttendanceSession | null = null;

  // Grades, admissions and attendance reports
  gradeSheets: readonly GradeSheet[] = [];
  selectedGradeSheet: SelectedGradeSheet | null = null;
  subjectStudentGrades: readonly TranscriptCourse[] = [];
  allGradeByTranscript: readonly TranscriptSection[] = [];
  listAttendances: readonly StudentCheckIn[] = [];
  listAttendancesBySubject: readonly AttendanceMovement[] = [];
  listAttendanceByMonth: readonly AttendanceMovement[] = [];
  totalAttendance: readonly StudentCheckIn[] | null = null;
  StudentAdmissions: readonly (Admission | TranscriptAdmission)[] = [];
  StudentCurrentAdmission: TranscriptAdmission | null = null;
  currentAdmission: Admission | null = null;
  exercises: readonly ClassworkAssignment[] = [];
  loadingGetExercises = false;

  // Fees
  invoiceDetail: readonly Invoice[] = [];
  selectedInvoice: Invoice | null = null;
  loadingAddSchoolFee = false;

  // The English course
  lessonModules: readonly StudiedModule[] = [];
  skillModules: readonly StudiedModule[] = [];
  selectedActivity: ResourceActivity | null = null;
  selectedActivityKey: string | null = null;
  selectedActivityTypeKey: string | null = null;
  selectedSubActivityKey: string | null = null;
  selectedSkillKey: string | null = null;
  /** The lesson below which results are stored. */
  selectedLesson: EnglishLesson | null = null;
  /** The lesson or skill whose exercises are open. */
  selectLesson: EnglishLesson | null = null;
  endLesson = false;
  conversation: readonly ConversationLine[] = [];
  studentConversation: readonly ConversationLine[] = [];
  totalDownload = 0;
  completedDownload = 0;

  /** Ends the watcher of the running exam. Its page calls this when it closes. */
  unsubscribeFetchStudentExamGradeSnapshot = nothing;

  /** All watchers of this store, also those without a field above. */
  readonly watchers = new Watchers();
  /** Watchers of the open class. They end when another one opens. */
  readonly ofClass = this.watchers.part();

  // No page reads these
  routeLogin = false;
  /** In minutes */
  placementTestDuration = 50;
  testingAccount: TestingRegistration | null = null;
  enrollmentKey = '';
  instituionKey: null = null;
  englishTerm: null = null;
  studentLevel: null = null;
  profileRef: null = null;
  loading = true;
  loadingStudent = true;
  loadingEnglishSchedule = false;
  instructor: EmployeeProfile | null = null;
  loadingAllTermAsSection = false;
  isEnroll = true;
  isEnglishClass = false;
  likeTopicData: readonly string[] = [];
  loadingComment = true;
  totalCurrentLesson = 0;
  totalLessonUpComming = 0;
  sectionLesson: readonly CourseLesson[] = [];
  lessonChapter: readonly LessonChapter[] = [];
  loadingPostDiscussion = false;
  totalCurrentDiscussion = 0;
  totalDiscussionUpComming = 0;
  chatRooms: readonly ChatRoom[] = [];
  isUploadingFiles = false;
  loadingClasswork = false;
  loadingGroupWork = false;
  studentGroupWork: ClassGroup | null = null;
  selectedClasswork: ClassworkAssignment | null = null;
  loadingAssignment = false;
  VideoConferenceLinkData: null = null;
  alreadyCheckIn = true;
  loadingGetAttendance = true;
  loadingConfirmCheckIn = false;
  studentCheckIn: readonly StudentCheckIn[] = [];
  loadingFetchGradeSheet = false;
  loadingFetchStudentGrade = false;
  loadingFetchAllSubjectStudentGrade = false;
  loadingFetchGradeTranscript = false;
  loadingFetchListAttendances = false;
  loadingFetchListAttendanceBySubject = false;
  loadingFetchAttendanceByMonth = false;
  attendanceCount: null = null;
  loadingAttendanceCount = false;
  attendantStatistic: null = null;
  invoices: readonly Invoice[] = [];
  totalInvoice: number | null = null;
  loadingInvoice = true;
  selectedDiscountOption: PaymentDiscount | null = null;
  loadingDiscountOption = true;
  loadingPaymentOption = true;
  level: Partial<EnglishLevel & Progress> = {};
  lessons: readonly (EnglishLesson & Partial<Progress>)[] = [];
  loadingLevel = true;
  loadingActivity = true;
  loadingModules = false;
  activityCompleted = false;
  activitiesType: null = null;
  pictureWordsAnswers: readonly Fields[] = [];
  shuffleQuestions: readonly Fields[] = [];
  activityAssessment: null = null;
  processFetchBlob = false;
  unsubscribeAccount: Release | null = null;
  unsubscribeLessonRef = nothing;
  unSubscribeClassworkRef = nothing;
  unSubscribeSubmittedClassworkRef = nothing;
  unSubscribeGroupWorkRef = nothing;
  unSubscribeSubmittedGroupWorkRef = nothing;
  unSubscribeGroupsWorkRef = nothing;
  getAvailableAttendanceRef: Release | null = null;
  studentAttendanceRef: Release | null = null;
  unSubscribeStudentLevel = nothing;
  unSubscribeLessonModules = nothing;
  unSubscribeSkillsModules = nothing;
  unSubscribeProfile = nothing;
  unSubscribeMaterial = nothing;
  unSubscribeVideoConferenceLinkRef = nothing;
  enrollRef = nothing;

  constructor(readonly stores: Stores) {
    const plain = {
      stores: false,
      isLecturer: false,
      watchers: false,
      ofClass: false,
      lessonOffSite: false,
      lastVisibleLesson: false,
      discussionOffSite: false,
      lastVisibleDiscussion: false,
    } as const;
    makeAutoObservable(this, { ...slots, ...plain }, { autoBind: true, deep: false });
  }

  /** The profile, with changes that the school does not have yet. */
  get account(): Account {
    return this.stores.outbox.at('contact', this.uid ?? '').reduce(withContact, this.storedAccount);
  }

  set account(account: Account) {
    this.storedAccount = account;
  }

  get gradeKeys() {
    const { account, programAcademic, studentBatch, term } = this;
    return {
      student: account.key,
      term: term?.key,
      batch: studentBatch?.key ?? this.batchKey,
      admission: programAcademic?.admissionKey,
      ownAdmission: account.program_academic?.admissionKey,
    };
  }

  get displayName(): string | null {
    const { full_name, displayName } = this.account;
    return full_name || displayName || this.user?.displayName || null;
  }

  get photoUrl(): string | null {
    const { fileUrl, photoURL } = this.account;
    return fileUrl || photoURL || this.user?.photoURL || null;
  }

  /** No page reads this. */
  get displayEmail(): string | null {
    return this.account.email || null;
  }
}
