import type { ComponentType } from 'react';
import type { ExerciseRoute } from '@/foundation/englishExercises';
import type { ClassTab, MainTab, RouteName } from '@/foundation/routes';
import WelcomeScreen from '@/screens/welcome/WelcomeScreen';
import { AssignmentChildTabs, ClassTabs, LecturerClassTabs } from './ClassTabs';
import { authScreens } from './authScreens';
import { ChildDashboard } from './ClassroomTab';
import { ExamHomework, MainTabs } from './MainTabs';
import { screen } from './screen';

const BookDetailScreen = screen(() => import('@/screens/library/BookDetailScreen'));

// These pages have one route name for students and another for lecturers.
const ClassworkScreen = screen(() => import('@/screens/classroom/homework/ClassworkScreen'));
const ListLessonScreen = screen(() => import('@/screens/classroom/lessons/ListLessonScreen'));
const ViewLessonScreen = screen(() => import('@/screens/classroom/lessons/ViewLessonScreen'));
const ViewLessonBookScreen = screen(() => import('@/screens/classroom/lessons/ViewLessonBookScreen'));
const PostScreen = screen(() => import('@/screens/classroom/discussion/PostScreen'));
const PostCommentScreen = screen(() => import('@/screens/classroom/discussion/PostCommentScreen'));
const ChatRoomScreen = screen(() => import('@/screens/classroom/chat/ChatRoomScreen'));

/** These are routes of the exercise stack only. */
type AboveExercises = 'ACTIVITY' | 'HELP' | 'READ_BOOK';

/** What each route of the main stack shows. */
export const screens: Readonly<
  Record<Exclude<RouteName, MainTab | ClassTab | ExerciseRoute | AboveExercises>, ComponentType>
> = {
  // the shell
  WELCOME: WelcomeScreen,
  NOTIFICATION: screen(() => import('@/screens/notifications/NotificationScreen')),
  MAIN_TAB: MainTabs,
  WEBVIEW_INSTITUTION: screen(() => import('@/screens/webPage/InstitutionWebViewScreen')),
  // accounts
  ...authScreens,
  AUTH: screen(() => import('./AuthStack')),
  REGISTER_PARENT: screen(() => import('@/screens/accounts/RegisterParentScreen')),
  PROFILE: screen(() => import('@/screens/accounts/ProfileScreen')),
  CHANGE_PASSWORD: screen(() => import('@/screens/accounts/ChangePasswordScreen')),
  UPDATE_PROFILE_LECTURER: screen(() => import('@/screens/accounts/UpdateProfileLecturerScreen')),
  CONFIRM_PASSWORD: screen(() => import('@/screens/accounts/ConfirmPasswordScreen')),
  // the student's classroom
  TERM_LIST: screen(() => import('@/screens/classroom/terms/TermListScreen')),
  POST_COMMENT: PostCommentScreen,
  POST: PostScreen,
  SCHEDULE: screen(() => import('@/screens/classroom/schedule/ScheduleScreen')),
  VIEW_LESSON: ViewLessonScreen,
  VIEW_LESSON_BOOK: ViewLessonBookScreen,
  LIST_LESSON: ListLessonScreen,
  LESSON_EXERCISE: screen(() => import('@/screens/classroom/lessons/LessonExerciseScreen')),
  TAB: ClassTabs,
  CLASSWORK: ClassworkScreen,
  ASSIGNMENT_DETAIL: screen(() => import('@/screens/classroom/homework/AssignmentDetailScreen')),
  CHAT_ROOM: ChatRoomScreen,
  // shared pages
  ACHIEVEMENT_TEST: screen(() => import('@/screens/shared/AchievementTestScreen')),
  EMPTY_SCREEN: screen(() => import('@/screens/shared/EmptyScreen')),
  // A page for developers, which is no part of a school's own app.
  GALLERY: process.env.EXPO_PUBLIC_FIREBASE ? WelcomeScreen : screen(() => import('@/screens/gallery/GalleryScreen')),
  VIEW_BIG_IMAGE: screen(() => import('@/screens/shared/ImageViewerScreen')),
  // the lecturer's workspace
  ASSIGN_TASK: screen(() => import('@/screens/classroom/assigning/AssignTaskScreen')),
  SELECT_COURSE: screen(() => import('@/screens/classroom/assigning/SelectCourseScreen')),
  SELECT_LESSON: screen(() => import('@/screens/classroom/assigning/SelectLessonScreen')),
  SELECT_DUE_DATE: screen(() => import('@/screens/classroom/assigning/SelectDueDateScreen')),
  LECTURER_CLASSWORK: ClassworkScreen,
  LECTURER_LIST_LESSON: ListLessonScreen,
  LECTURER_VIEW_LESSON: ViewLessonScreen,
  LECTURER_VIEW_LESSON_BOOK: ViewLessonBookScreen,
  LECTURER_POST: PostScreen,
  LECTURER_POST_COMMENT: PostCommentScreen,
  LECTURER_CHAT_ROOM: ChatRoomScreen,
  ATTENDANCE: screen(() => import('@/screens/classroom/attendance/AttendanceScreen')),
  CONFERENCE: screen(() => import('@/screens/classroom/conference/ConferenceScreen')),
  TIME_CARD: screen(() => import('@/screens/classroom/attendance/TimeCardScreen')),
  SELECT_POLICY: screen(() => import('@/screens/classroom/attendance/SelectPolicyScreen')),
  LECTURER_TAB: LecturerClassTabs,
  // exams and homework
  EXAM_HOMEWORK_STACK: ExamHomework,
  EXAM_HOMEWORK: ExamHomework,
  EXAM_HOMEWORK_NEW: screen(() => import('@/screens/exams/ExamHomeworkNewScreen')),
  EXAM_SCHOOL_DETAIL: screen(() => import('@/screens/exams/school/ExamSchoolDetailScreen')),
  EXAM_SCHOOL: screen(() => import('@/screens/exams/school/ExamSchoolScreen')),
  EXAM_SCHOOL_RESULT: screen(() => import('@/screens/exams/school/ExamSchoolResultScreen')),
  EXAM_HOMEWORK_DETAIL: screen(() => import('@/screens/exams/ExamHomeworkDetailScreen')),
  EXAM_HOMEWORK_TEST_RESULT: screen(() => import('@/screens/exams/ExamHomeworkTestResultScreen')),
  VIEW_PDF_EXAM: screen(() => import('@/screens/exams/ExamPdfScreen')),
  // English
  ACTIVITY_STACK: screen(() => import('./ActivityStack')),
  DICTIONARY: screen(() => import('@/screens/dictionary/DictionaryScreen')),
  WORD_DEFINITION: screen(() => import('@/screens/dictionary/WordDefinitionScreen')),
  GRAMMAR_IN_USE: screen(() => import('@/screens/grammar/GrammarInUseScreen')),
  LIST_UNIT_GRAMMAR: screen(() => import('@/screens/grammar/ListUnitGrammarScreen')),
  GRAMMAR: screen(() => import('@/screens/grammar/GrammarScreen')),
  MODULE_BY_LESSON: screen(() => import('@/screens/english/ModuleByLessonScreen')),
  LIST_ACTIVITIES_BY_SKILL: screen(() => import('@/screens/english/ListActivitiesBySkillScreen')),
  LIST_EXERCISE: screen(() => import('@/screens/english/ListExerciseScreen')),
  // placement tests
  TESTING: screen(() => import('@/screens/placementTests/TestingRegistrationScreen')),
  PLACE_MENT_TEST_INFO: screen(() => import('@/screens/placementTests/PlacementTestInfoScreen')),
  PLACEMENT_TEST_STUDENT: screen(() => import('@/screens/placementTests/PlacementTestScreen')),
  CONGRATULATIONS: screen(() => import('@/screens/placementTests/CongratulationsScreen')),
  SCHOOL_PROGRAM: screen(() => import('@/screens/placementTests/SchoolProgramScreen')),
  // library and videos
  BOOK_CLUB: screen(() => import('@/screens/library/BookClubScreen')),
  BOOK_LIBRARY: screen(() => import('@/screens/library/LibraryScreen')),
  BOOK_DETAIL: BookDetailScreen,
  BOOK_DETAILS: BookDetailScreen,
  VIEW_BOOK_BY_SECTION: screen(() => import('@/screens/library/ViewBookBySectionScreen')),
  BOOK_SECTION: screen(() => import('@/screens/library/BookSectionScreen')),
  VIEW_BOOK_BY_GENRES: screen(() => import('@/screens/library/ViewBookByGenresScreen')),
  VIEW_BOOK_BY_AUTHOR: screen(() => import('@/screens/library/ViewBookByAuthorScreen')),
  SEARCH_BOOK: screen(() => import('@/screens/library/SearchBookScreen')),
  READ_BOOK_EPUB: screen(() => import('@/screens/library/ReadBookEpubScreen')),
  LESSON_READING: screen(() => import('@/screens/library/LessonReadingScreen')),
  LESSON_READING_PDF: screen(() => import('@/screens/library/LessonReadingPdfScreen')),
  VIDEO_CATEGORY: screen(() => import('@/screens/videos/VideoCategoryScreen')),
  VIDEO_LIST_CATEGORY: screen(() => import('@/screens/videos/VideoListCategoryScreen')),
  RECOMMEND_VIDEO: screen(() => import('@/screens/videos/RecommendVideoScreen')),
  SEARCH_VIDEO: screen(() => import('@/screens/videos/SearchVideoScreen')),
  VIDEO_SUBJECT: screen(() => import('@/screens/videos/VideoSubjectScreen')),
  VIDEO_SELECT_LESSON: screen(() => import('@/screens/videos/VideoSelectLessonScreen')),
  DOWNLOAD_VIDEO_MANAGER: screen(() => import('@/screens/videos/DownloadVideoManagerScreen')),
  VIDEO: screen(() => import('@/screens/videos/VideoScreen')),
  READ_BOOK_PDF: screen(() => import('@/screens/library/ReadBookPdfScreen')),
  ANDROID_VIDEOS_SCREEN: screen(() => import('@/screens/shared/AndroidVideosScreen')),
  // parents
  CHILD_PROFILE: ChildDashboard,
  PARENT_CHECK_GRADE: screen(() => import('@/screens/records/grades/ParentCheckGradeScreen')),
  ADD_CHILDREN: screen(() => import('@/screens/parent/AddChildrenScreen')),
  SCAN_CHILDREN: screen(() => import('@/screens/parent/ScanChildrenScreen')),
  REVIEW_PERMISSION: screen(() => import('@/screens/parent/ReviewPermissionScreen')),
  ASK_PERMISSION: screen(() => import('@/screens/parent/AskPermissionScreen')),
  ASSIGNMENT_CHILD: AssignmentChildTabs,
  LIST_PERMISSION: screen(() => import('@/screens/parent/ListPermissionScreen')),
  // records
  GRADE: screen(() => import('@/screens/records/classwork/GradeScreen')),
  GRADE_STUDENT: screen(() => import('@/screens/records/classwork/GradeStudentScreen')),
  MONTHLY_GRADE_STUDENT: screen(() => import('@/screens/records/grades/MonthlyGradeStudentScreen')),
  CHECK_GRADE: screen(() => import('@/screens/records/grades/CheckGradeScreen')),
  REVIEW_GRADE_SHEET: screen(() => import('@/screens/records/grades/ReviewGradeSheetScreen')),
  GRADE_TRANSCRIPT: screen(() => import('@/screens/records/grades/GradeTranscriptScreen')),
  STUDENT_ATTENDANCE: screen(() => import('@/screens/records/attendance/StudentAttendanceScreen')),
  ATTENDANCE_STUDENT: screen(() => import('@/screens/records/attendance/AttendanceStudentScreen')),
  LIST_ATTENDANCE: screen(() => import('@/screens/records/attendance/ListAttendanceScreen')),
  LIST_ATTENDANCE_SUBJECT: screen(() => import('@/screens/records/attendance/ListAttendanceSubjectScreen')),
  LIST_ATTENDANCE_BYMONTH: screen(() => import('@/screens/records/attendance/ListAttendanceByMonthScreen')),
  INVOICE_DETAIL: screen(() => import('@/screens/records/bills/InvoiceDetailScreen')),
  ADMISSION_DETAIL: screen(() => import('@/screens/records/AdmissionDetailScreen')),
  VIEW_GRADE_COMMENT: screen(() => import('@/screens/records/grades/ViewGradeCommentScreen')),
  STUDENT_INVOICE: screen(() => import('@/screens/records/bills/StudentInvoiceScreen')),
  PAYMENT_OPTION: screen(() => import('@/screens/records/bills/PaymentOptionScreen')),
  ADMISSION_PROGRAM: screen(() => import('@/screens/records/AdmissionProgramScreen')),
  // the school
  EVENT: screen(() => import('@/screens/home/events/EventScreen')),
  PARTNER: screen(() => import('@/screens/home/partners/PartnerScreen')),
  SEMESTER: screen(() => import('@/screens/home/calendar/SemesterScreen')),
  HOLIDAY: screen(() => import('@/screens/home/calendar/HolidayScreen')),
  CALENDER: screen(() => import('@/screens/home/calendar/CalenderScreen')),
  LIST_CAMPUS: screen(() => import('@/screens/home/campuses/ListCampusScreen')),
  FEEDBACK: screen(() => import('@/screens/home/FeedbackScreen')),
  LIST_NEWS: screen(() => import('@/screens/home/news/ListNewsScreen')),
  NEWS: screen(() => import('@/screens/home/news/NewsScreen')),
  NEWS_VIDEO: screen(() => import('@/screens/home/news/NewsVideoScreen')),
  VIEW_ANNOUNCEMENT: screen(() => import('@/screens/home/ViewAnnouncementScreen')),
  VIEW_EVENT: screen(() => import('@/screens/home/events/ViewEventScreen')),
  VIEW_PARTNER: screen(() => import('@/screens/home/partners/ViewPartnerScreen')),
  VIEW_CAMPUS: screen(() => import('@/screens/home/campuses/ViewCampusScreen')),
};
