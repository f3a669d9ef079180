import type {
  AcademicTerm,
  ClassSchedule,
  ClassworkAssignment,
  GradeSheet,
  ProgramAcademic,
  SelectedGradeSheet,
  StudentBatch,
  StudentCheckIn,
  TranscriptCourse,
  TranscriptSection,
} from '@/foundation/records';

/**
 * What pages need to know of a student. It is the one who is signed in (the student store) or the child that a parent
 * has selected (the parent store).
 */
export interface FollowedStudent {
  schedules: readonly ClassSchedule[];
  readonly term: AcademicTerm | null;
  /** For a child this is only the batch's key. */
  readonly studentBatch: StudentBatch | string | null;
  readonly programAcademic: ProgramAcademic | null;
  isEnroll?: boolean;
  exercises: readonly ClassworkAssignment[];
  loadingGetExercises: boolean;
  loadingChangePhoto: boolean;
  totalAttendance: readonly StudentCheckIn[] | null;
  loadingAttendanceCount: boolean;
  gradeSheets: readonly GradeSheet[];
  loadingFetchGradeSheet: boolean;
  selectedGradeSheet: SelectedGradeSheet | null;
  allGradeByTranscript: readonly TranscriptSection[];
  loadingFetchGradeTranscript: boolean;
  subjectStudentGrades: readonly TranscriptCourse[];
  loadingFetchAllSubjectStudentGrade: boolean;
}
