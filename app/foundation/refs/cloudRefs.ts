/*
 * Maps the app's records to their places in the cloud, and holds the one helper here that reads
 * them, `getCacheFirstRef`. Paths start either at the root, through `root`, or below the document
 * of the current school, through `inSchool`; some collection names exist in both places and hold
 * different data. The functions return plain descriptions, either a query or a document reference,
 * so callers can spread a query and add conditions. Deeper paths are built by nesting
 * `collectionIn` and `documentIn` around the shallower functions.
 */
import { type Answer, cloud, type DocumentRef, type Fields, type Query } from '@/platform/cloud';
import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';
import { settings } from '@/settings';
import { logFailure } from '../log';
import type {
  AcademicEnvironment,
  AcademicShift,
  AcademicTerm,
  Admission,
  Announcement,
  AttendancePolicy,
  BookGenre,
  Campus,
  ClassMeetingLink,
  ClassSchedule,
  ClassroomAppConfig,
  EmployeeProfile,
  ExamCategory,
  ExamExercise,
  ExamQuestion,
  ExamSubject,
  GradeSheet,
  GradeSheetSummary,
  GrammarPart,
  GuestDevice,
  Invoice,
  LeaveRequest,
  LibraryBook,
  ManagementMember,
  NewsVideo,
  ParentProfile,
  Partner,
  PaymentDiscount,
  PaymentOption,
  ProgramPost,
  PublicHoliday,
  Remark,
  ResourceActivity,
  SchoolEvent,
  SchoolExamPaper,
  SchoolGrade,
  SchoolLesson,
  SchoolNotification,
  SchoolSubject,
  SchoolTeacher,
  SchoolVideo,
  SectionNews,
  StudentAccount,
  StudentCheckIn,
  StudentProfile,
  SubjectExamSchedule,
  SubjectScore,
  TimeAttendance,
  TrainingLevel,
  TranscriptAdmission,
} from '../records';
import { KVT_SCHOOL, SCHOOL } from '../schoolFlavours';

/**
 * Keys often come from optional fields of records, so the functions accept a missing one and leave
 * it to the path helpers or the query.
 */
export type Key = string | number | null | undefined;

/**
 * The type parameter only tells the compiler what the documents hold; nothing checks the stored
 * fields against it.
 */
const root = <Stored = Fields>(collection: string): Query<Stored> => ({ collection });

/** The school's own part of the cloud. */
export const storesRef = (): DocumentRef => documentRef('stores', SCHOOL.key);
/**
 * For the school `lrd_school`, `inSchool('apps_news')` is the collection
 * `stores/lrd_school/apps_news`.
 */
const inSchool = <Stored = Fields>(collection: string): Query<Stored> => collectionIn(storesRef(), collection);

export const createId = () => cloud.newId();

/**
 * Reads from the device first, then from the server. An empty list from the device is skipped, since it may only mean
 * that nothing was kept.
 */
export async function getCacheFirstRef<Stored>(
  query: Query<Stored>,
  onCached: (answer: Answer<Stored>) => void,
  onServer: (answer: Answer<Stored>) => void,
  onFailure?: () => void,
) {
  // A failed read of the device counts as nothing kept: it is neither logged nor reported, because
  // the server is asked in any case.
  const cached = await cloud.find(query, 'cache').catch(() => null);
  // Awaiting the device before asking the server keeps the order fixed, so an old copy can't
  // overwrite the newer answer.
  if (cached?.documents.length) onCached(cached);
  // A failure is logged under the collection's name and leaves no answer, so the caller's promise
  // doesn't reject because of a lost connection.
  const answer = await cloud.find(query, 'server').catch((error) => logFailure(query.collection, error));
  // An empty list from the server is passed on, unlike one from the device, because here it does
  // mean that there are no documents. `onFailure` may follow `onCached`, so a caller may already
  // be showing the copy when it hears of the failure.
  if (answer) onServer(answer);
  else onFailure?.();
}

/** The path below which everybody's online status is stored. */
export const onlineRef = () => 'status';

// People

export const studentProfileRef = () => root<StudentProfile>('students');
export const studentAccountRef = () => root<StudentAccount>('student_accounts');
export const teacherProfileRef = () => root('instructors');
export const employeesRef = () => root<EmployeeProfile>('employees');
export const parentProfileRef = () => root<ParentProfile>('parents');
export const anonymousRef = () => root<GuestDevice>(settings.guestCollection);

// Terms, classes and training levels

export const termRef = () => root<AcademicTerm>('academic_year');

/** The school's open terms. */
export const onlineTermRef = (): Query<AcademicTerm> => ({
  ...termRef(),
  where: [
    ['status.key', '==', 1],
    ['school.key', '==', SCHOOL.key],
  ],
});

/**
 * A document, not a collection: `academic_year/{term}/schedules/{schedule}`. The other parts of a
 * class are built on it, so a change of this path moves them all.
 */
export const scheduleRef = (term: Key, schedule: Key) =>
  documentIn(collectionIn<ClassSchedule>(documentIn(termRef(), term), 'schedules'), schedule);

/** The latest meeting link of a class. */
export const zoomRef = (term: Key, schedule: Key): Query<ClassMeetingLink> => ({
  ...collectionIn(scheduleRef(term, schedule), 'link_zoom'),
  orderBy: [['page_key', 'desc']],
  limit: 1,
});

/**
 * The students checked in at one session: `attendance/{session}/students` below the class.
 */
export const totalAttendanceRef = (term: Key, schedule: Key, session: Key) =>
  collectionIn<StudentCheckIn>(
    documentIn(collectionIn(scheduleRef(term, schedule), 'attendance'), session),
    'students',
  );

export const levelRef = () => root('institute_training_level_batch');

// Admissions, records and payments

export const studentAdmissionRef = () => root('academic_student_transcript');
export const admissionRef = (student: Key) =>
  collectionIn<TranscriptAdmission>(documentIn(studentAdmissionRef(), student), 'admission');

/**
 * Finds admissions by the student's key in a field, whereas `admissionRef` reaches its records by
 * path, below the student's transcript.
 */
export const studentAdmissionByKeyRef = (student: Key): Query<Admission> => ({
  ...root('academics_major_admission'),
  where: [['student.key', '==', student]],
});

/**
 * One document of the collection that `studentAdmissionByKeyRef` searches, for when the
 * admission's own key is known.
 */
export const admissionCampusRef = (admission: Key) => documentRef<Admission>('academics_major_admission', admission);

/**
 * The value of `isPaid.key` that `invoiceRef` selects.
 */
const UNPAID = 2;

/** The unpaid lines of an invoice, or without its header all unpaid invoices whose enrolment is verified. */
export function invoiceRef(student: Key, header?: Key): Query<Invoice> {
  // Invoices lie below the student, so no condition on the student is needed in either case.
  const invoices = collectionIn<Invoice>(documentIn(studentProfileRef(), student), 'invoices');
  // `as const` keeps this a fixed triple; otherwise it would widen to an array of texts and
  // numbers and no longer fit a condition.
  const unpaid = ['isPaid.key', '==', UNPAID] as const;
  // Any falsy header, an empty text included, selects the second case. With a header,
  // `isEnrollVerify` isn't looked at, so lines of an unverified enrolment are returned too.
  return header
    ? { ...invoices, where: [['headerRef', '==', header], unpaid] }
    : { ...invoices, where: [['isEnrollVerify', '==', true], unpaid], orderBy: [['page_key']] };
}

export const paymentOptionRef = () => root<PaymentOption>('payment_options');
export const gradeSheetMovementRef = () => root<GradeSheet>('grade_sheet_movements');
export const gradeSheetBatchMovementRef = () => root<GradeSheetSummary>('grade_sheet_batches');
export const permissionRef = () => root<LeaveRequest>('permissions');
export const holidayRef = () => root<PublicHoliday>('public_holiday');

// Content, exams and testing

export const grammarRef = () => root<GrammarPart>('grammar_in_use');
export const activityRef = () => root<ResourceActivity>('resource_activities');
export const activitiesRef = activityRef;
export const programRef = () => root('resource_programs');

/** Documents are named `{classwork}_{student}`. */
export const schoolworkFireRef = () => root('school_works');
/** Documents are named `{student}_{exam}_{subjectSchedule}`. */
export const school_exam_studentsRef = () => root('school_exam_students');

export const examCategoriesRef = () => root<ExamCategory>('exam_categories');
/**
 * Everything of an exam lies below its category document: `inExam('exam', 'subjects')` is
 * `exam_categories/exam/subjects`.
 */
const inExam = <Stored = Fields>(exam: Key, collection: string) =>
  collectionIn<Stored>(documentIn(examCategoriesRef(), exam), collection);

export const subjectExamScheduleRef = (exam: Key) => inExam<SubjectExamSchedule>(exam, 'subject_exam_schedule');

export const examSectionsRef = (exam: Key, subject: Key): Query<ExamExercise> => ({
  ...collectionIn<ExamExercise>(documentIn(inExam(exam, 'subjects'), subject), 'exercises'),
  orderBy: [['exercise.order']],
});

/**
 * Only the path of `examSectionsRef` is used, so its ordering doesn't carry over: the result holds
 * just the collection and the limit. Questions beyond the 500th are not returned.
 */
export const examSectionsQuestionsRef = (exam: Key, subject: Key, exercise: Key): Query<ExamQuestion> => ({
  ...collectionIn<ExamQuestion>(documentIn(examSectionsRef(exam, subject), exercise), 'question_answers'),
  limit: 500,
});

/** The exam paper of one student. */
export const generateExamQuestionStudentRef = (exam: Key, student: Key, subjectSchedule: Key) =>
  documentIn(collectionIn<SchoolExamPaper>(documentIn(inExam(exam, 'students'), student), 'subjects'), subjectSchedule);

export function sampleExam() {
  // The setting must hold three keys in this order, parted by slashes: `a/b/c` becomes
  // `instructors/a/courses/b/examinations/c`.
  const [instructor, course, examination] = settings.sampleExam.split('/');
  return documentRef('instructors', instructor, 'courses', course, 'examinations', examination);
}

/**
 * The campuses at the root; `appCampusRef` reads the collection of the same name below the school.
 */
export const testingCampusRef = () => root<Campus>('campus');
export const shiftRef = () => root<AcademicShift>('academics_shift');
/**
 * Lies at the root under a name from the settings, while `configRef` uses a fixed name below the
 * school.
 */
export const configEnglishRef = () =>
  documentRef<AcademicEnvironment>('academic_environment', settings.englishEnvironment);

// The school's own

export const configRef = () =>
  documentIn(inSchool<AcademicEnvironment>('academic_environment'), 'academic_environment');
export const appSemesterRef = configRef;
/**
 * The choice is made by the school's key: `lrd_school` gets
 * `stores/lrd_school/sys_apps/classroom`, but the school of `KVT_SCHOOL` gets
 * `sys_apps/classroom`. The two settings documents below always stay under the school.
 */
export const sysRef = () =>
  documentIn(
    SCHOOL.key === KVT_SCHOOL.key ? root<ClassroomAppConfig>('sys_apps') : inSchool<ClassroomAppConfig>('sys_apps'),
    'classroom',
  );
export const sysOptionRef = () => documentIn(inSchool('sys_option'), 'general');
export const sysConfigRef = () => documentIn(inSchool('sys_config'), 'general');
export const appCampusRef = () => inSchool<Campus>('campus');

export const timeAttendanceRef = () => inSchool<TimeAttendance>('time_attendance');
/**
 * Leaves out policies whose status key isn't 1, so callers needn't filter them.
 */
export const policyHourRef = (): Query<AttendancePolicy> => ({
  ...inSchool('time_and_attendances_policy'),
  where: [['status.key', '==', 1]],
});
export const remarkPolicyRef = () => inSchool<Remark>('policy_remarks');
export const timeCardRef = () => inSchool('scan_card_attendance');
export const classroomsRef = () => inSchool('classrooms');
/**
 * Levels are kept per campus, so the same level key under another campus is another document.
 */
export const trainingLevelRef = (campus: Key, level: Key) =>
  documentIn(collectionIn<TrainingLevel>(documentIn(appCampusRef(), campus), 'training_levels'), level);
export const paymentDiscountRef = () => inSchool<PaymentDiscount>('payment_discount');
/**
 * Separate from `permissionRef`, which has the same record type and collection name but lies at
 * the root.
 */
export const permissionStoreRef = () => inSchool<LeaveRequest>('permissions');

export const notificationsDataRef = () => inSchool<SchoolNotification>('notifications');
export const sectionNewRef = () => inSchool<SectionNews>('section_news');
export const appNewsRef = () => inSchool<Announcement>('apps_news');
export const appAnnouncementRef = () => inSchool<Announcement>('apps_announcements');
export const appOnlyNotificationRef = () => inSchool<Announcement>('apps_only_notification');
export const appEventRef = () => inSchool<SchoolEvent>('apps_events');
export const appVideoRef = () => inSchool<NewsVideo>('apps_videos');
export const appPartnerRef = () => inSchool<Partner>('apps_partners');
export const appManagementTeamRef = () => inSchool<ManagementMember>('apps_management_team');
export const appProgramRef = () => inSchool<ProgramPost>('apps_school_programs');

export const videoRef = () => inSchool<SchoolVideo>('school_videos');
export const teacherRef = () => inSchool<SchoolTeacher>('school_teachers');
export const gradeRef = () => inSchool<SchoolGrade>('school_grades');
export const lessonRef = () => inSchool<SchoolLesson>('school_lessons');
export const subjectRef = () => inSchool<SchoolSubject>('school_subjects');

export const examSubjectRef = () => inSchool<ExamSubject>('subjects');
export const examSubjectScoreRef = () => inSchool<SubjectScore>('subject_score');
/**
 * Both conditions must hold, and at most one score comes back, still as a list.
 */
export const examSubjectScoreByStudentRef = (subject: Key, grade: Key): Query<SubjectScore> => ({
  ...examSubjectScoreRef(),
  where: [
    ['subject.key', '==', subject],
    ['grade.key', '==', grade],
  ],
  limit: 1,
});

/**
 * `sectionKey` holds a list despite its singular name, so one book can turn up under several
 * sections.
 */
export const bookSectionRef = (section: Key): Query<LibraryBook> => ({
  ...inSchool('book_store_books'),
  where: [['sectionKey', 'array-contains', section]],
});
export const bookGenresRef = () => inSchool<BookGenre>('book_store_genres');

/** The levels of an education level, such as primary school. */
export const programLevelRef = (level: { readonly key: Key }): Query => ({
  ...inSchool('program_levels'),
  where: [['educationLevel.key', '==', level.key]],
});
