import { makeAutoObservable } from 'mobx';
import { orderByAsc } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type {
  AcademicTerm,
  Admission,
  ClassSchedule,
  ClassworkAssignment,
  GradeSheet,
  LeaveRequest,
  Maybe,
  ParentProfile,
  ParentRegistration,
  ProgramAcademic,
  SelectedGradeSheet,
  StudentCheckIn,
  StudentProfile,
  TranscriptCourse,
  TranscriptSection,
} from '@/foundation/records';
import { admissionCampusRef, parentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, failedWith } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { drop, latest, loading, once, same, Watchers } from '../base/actions';
import type { Done } from '../account/signIn';
import { childRecords } from './childRecords';
import type { GradeOwner } from '../records/gradeRecords';
import { leaveRequests } from './leaveRequests';
import { linkedChildren } from './linkedChildren';
import { registerParent } from './parentRegistration';
import { changePhoto } from '../account/profilePhoto';
import { readDocument, readList } from '../base/reads';
import type { Stores } from '../registry';
import { studentSchedulesRef } from '../student/schedules';

interface Periods {
  readonly academicTerm: AcademicTerm | null;
  readonly academicYear: AcademicTerm | null;
}

/** Some programmes run by the year, others by the term. */
const periodOf = (program: Maybe<ProgramAcademic>, { academicTerm, academicYear }: Periods) =>
  program?.program?.programOption?.key === 1 ? academicYear : academicTerm;

/** Flags that are up while the child's records are read. */
const recordFlags = [
  'loadingGetChildInfo',
  'loadingFetchGradeSheet',
  'loadingFetchStudentGrade',
  'loadingFetchAllSubjectStudentGrade',
  'loadingFetchGradeTranscript',
  'loadingGetExercises',
  'loadingAttendanceCount',
] as const;

/** The parent who is signed in, and the child that is selected. */
export class ParentStore implements GradeOwner {
  childAccount: StudentProfile | null = null;
  programAcademic: ProgramAcademic | null = null;
  /** The key of the batch. */
  studentBatch: string | null = null;
  /** The year or term of the child's programme. */
  term: AcademicTerm | null = null;
  schedules: readonly ClassSchedule[] = [];
  gradeSheets: readonly GradeSheet[] = [];
  selectedGradeSheet: SelectedGradeSheet | null = null;
  subjectStudentGrades: readonly TranscriptCourse[] = [];
  allGradeByTranscript: readonly TranscriptSection[] = [];
  /** The class whose homework was read last. */
  selectedSchedule: ClassSchedule | null = null;
  exercises: readonly ClassworkAssignment[] = [];
  loadingGetExercises = false;
  totalAttendance: readonly StudentCheckIn[] | null = null;
  permissions: readonly LeaveRequest[] = [];
  /** The key of the child whose requests these are. */
  permissionsOf: string | null = null;
  /** The request that is open, as the school has it now. */
  selectedPermission: LeaveRequest | null = null;
  selectedChildPermission: StudentProfile | null = null;
  loadingSubscribePermission = false;
  loadingCancelPermission = false;
  loadingSendPermission = false;
  loadingCreatingParent = false;
  loadingChangePhoto = false;

  readonly watchers = new Watchers();

  // No page reads these
  loadingGetChildInfo = true;
  loadingFetchGradeSheet = false;
  loadingFetchStudentGrade = false;
  loadingFetchAllSubjectStudentGrade = false;
  loadingFetchGradeTranscript = false;
  loadingAttendanceCount = false;
  loadingFetchPermission = false;

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false, watchers: false }, { autoBind: true, deep: false });
  }

  get gradeKeys() {
    const { childAccount: child, term, studentBatch } = this;
    return {
      student: child?.key,
      term: term?.key,
      batch: studentBatch,
      admission: child?.program_academic?.admissionKey,
    };
  }

  /**
   * Whether a parent has registered with this number. Fails without a connection, since only the school knows. It may
   * refuse to tell people without an account: then the registration itself fails for a number that is taken.
   */
  async hasParent(phone: string): Promise<boolean> {
    const query = { ...parentProfileRef(), where: [['phone', '==', phone]], limit: 1 } as const;
    try {
      return (await cloud.find(query, 'server')).documents.length > 0;
    } catch (error) {
      if (failedWith('denied', error)) return false;
      throw error;
    }
  }

  /** `done` gets the new account, with which the device is then signed in, or null. */
  async createParentAccount(form: ParentRegistration, password: string, done: Done<ParentProfile>) {
    await once(this, 'loadingCreatingParent', () => registerParent(this.stores, form, password, done));
  }

  /** `done` gets the address of the new photo. The caller has to show it. */
  onChagePhoto(uid: string | null, done: (fileUrl: string) => void) {
    return changePhoto(this, documentIn(parentProfileRef(), uid), {}, done);
  }

  onSelectedChild(child: StudentProfile, navigation: Navigation) {
    return this.select(child, () => navigation.navigate('CHILD_PROFILE'));
  }

  onSelectedChildCheckGrade(child: StudentProfile, navigation: Navigation) {
    return this.select(child, () => navigation.navigate('PARENT_CHECK_GRADE'));
  }

  onSelectedChildCheckGradeByTranscript(child: StudentProfile, navigation: Navigation) {
    return this.select(child, () => navigation.navigate('GRADE_TRANSCRIPT'));
  }

  /** Otherwise one child's classes and grades would be shown under the name of the next. */
  private forgetRecords() {
    for (const flag of recordFlags) drop(this, flag);
    this.schedules = [];
    this.gradeSheets = [];
    this.subjectStudentGrades = [];
    this.allGradeByTranscript = [];
    this.exercises = [];
    this.totalAttendance = null;
  }

  /** Only children who have a programme here can be selected. */
  private async select(child: StudentProfile, open: () => void) {
    const { student } = this.stores;
    const program = child.program_academic;
    if (!program) return alert(strings('noInformation'));
    const isLatest = latest(this, 'child');
    const admission = await cloud
      .get(admissionCampusRef(program.admissionKey))
      .catch((error) => logFailure('admission', error));
    if (!isLatest()) return;
    if (!admission?.fields) {
      alert(strings(!admission || admission.fromCache ? 'noConnection' : 'noInformation'));
      return;
    }
    this.forgetRecords();
    this.programAcademic = program;
    this.studentBatch = admission.fields.batchKey ?? null;
    this.childAccount = child;
    this.term = periodOf(program, student);
    open();
  }

  /** Shows another programme of the child. */
  async changedProgram({ program_academic, academicYear = null }: Admission) {
    const { student } = this.stores;
    const isSame = same(() => this.childAccount);
    const isLatest = latest(this, 'program');
    const admission = await readDocument(admissionCampusRef(program_academic.admissionKey));
    if (!isSame() || !isLatest()) return;
    this.forgetRecords();
    this.studentBatch = admission?.batchKey ?? null;
    this.programAcademic = program_academic;
    this.term = student.term = academicYear;
  }

  /** The child's classes, sorted by their hour. */
  fetchStudentSchedules(
    academicTerm: AcademicTerm | null,
    academicYear: AcademicTerm | null,
    done: (schedules: readonly ClassSchedule[], batchKey?: string | null) => void,
    source: Maybe<Pick<StudentProfile, 'program_academic'>> = this.childAccount,
  ) {
    return loading(this, 'loadingGetChildInfo', async (isCurrent) => {
      const { childAccount, studentBatch } = this;
      if (!studentBatch) {
        this.schedules = [];
        return done([], this.stores.student.term?.key);
      }
      const term = periodOf(source?.program_academic, { academicTerm, academicYear });
      const found = await readList(studentSchedulesRef(childAccount?.key, studentBatch, term?.key));
      if (!isCurrent()) return;
      this.schedules = orderByAsc(found, 'session.fromHoursNumber');
      done(this.schedules, studentBatch);
    });
  }

  onSelectedGradeSheet(selection: SelectedGradeSheet, navigation: Navigation) {
    this.selectedGradeSheet = selection;
    // These are still the subjects of the former sheet.
    this.subjectStudentGrades = [];
    navigation.navigate('REVIEW_GRADE_SHEET');
  }

  /** The classes of the selected programme, which may differ from the one in the child's profile. */
  async fetchGradedClasses() {
    const { academicTerm, academicYear } = this.stores.student;
    const program = { program_academic: this.programAcademic ?? undefined };
    const read = () => this.fetchStudentSchedules(academicTerm, academicYear, () => {}, program);
    await loading(this, 'loadingFetchStudentGrade', read);
  }
}

const capabilities = { ...childRecords, ...leaveRequests, ...linkedChildren };
type Capabilities = typeof capabilities;
export interface ParentStore extends Capabilities {}
Object.assign(ParentStore.prototype, capabilities);
