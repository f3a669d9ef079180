import { makeAutoObservable } from 'mobx';
import { orderByAsc } from '@/foundation/commonUtils';
import type {
  AcademicTerm,
  ClassSchedule,
  ClassworkAssignment,
  GradeSheet,
  LeaveRequest,
  ParentProfile,
  ParentRegistration,
  ProgramAcademic,
  SelectedGradeSheet,
  StudentCheckIn,
  StudentProfile,
  TranscriptCourse,
  TranscriptSection,
} from '@/foundation/records';
import { parentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { cloud, failedWith } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { loading, once, same, Watchers } from '../base/actions';
import type { Done } from '../account/signIn';
import { childRecords } from './childRecords';
import { type ChildSelection, childSelection } from './childSelection';
import { type GradeOwner, recordsOf } from '../records/gradeRecords';
import { leaveRequests } from './leaveRequests';
import { linkedChildren } from './linkedChildren';
import { registerParent } from './parentRegistration';
import { changePhoto } from '../account/profilePhoto';
import { readList } from '../base/reads';
import type { Stores } from '../registry';
import { studentSchedulesRef } from '../student/schedules';

/** The parent who is signed in, and the child that is selected. */
export class ParentStore implements GradeOwner {
  /** All records of the child are read by this. */
  selection: ChildSelection | null = null;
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
  /** The child whose leave is asked for or shown. */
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

  get childAccount(): StudentProfile | null {
    return this.selection?.child ?? null;
  }

  get programAcademic(): ProgramAcademic | null {
    return this.selection?.program ?? null;
  }

  /** The key of the batch. */
  get studentBatch(): string | null {
    return this.selection?.batchKey ?? null;
  }

  /** The year or term. */
  get term(): AcademicTerm | null {
    const { selection, stores } = this;
    return selection && (selection.period ?? stores.student.periodOf(selection.program));
  }

  get gradeKeys() {
    const { childAccount: child, programAcademic, studentBatch, term } = this;
    return {
      student: child?.key,
      term: term?.key,
      batch: studentBatch,
      admission: programAcademic?.admissionKey,
      ownAdmission: child?.program_academic?.admissionKey,
    };
  }

  /**
   * Whether a parent has registered with this number. Fails without a connection, since only the school knows. It may
   * refuse to tell people without an account: then the registration itself fails for a number that is taken.
   */
  async hasParent(phone: string): Promise<boolean> {
    // A spreadsheet stores a number, without its 0.
    const queries = [phone, Number(phone)].map(
      (stored) => ({ ...parentProfileRef(), where: [['phone', '==', stored]], limit: 1 }) as const,
    );
    try {
      const answers = await Promise.all(queries.map((query) => cloud.find(query, 'server')));
      return answers.some(({ documents }) => documents.length > 0);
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

  /** The child's classes, sorted by their hour. */
  fetchStudentSchedules() {
    return loading(this, 'loadingGetChildInfo', async () => {
      const { student, batch, term } = this.gradeKeys;
      // Two pages may read them at the same time.
      const isSame = same(() => recordsOf(this));
      const found = batch ? await readList(studentSchedulesRef(student, batch, term)) : [];
      if (isSame()) this.schedules = orderByAsc(found, 'session.fromHoursNumber');
    });
  }

  onSelectedGradeSheet(selection: SelectedGradeSheet, navigation: Navigation) {
    this.selectedGradeSheet = selection;
    // These are still the subjects of the former sheet.
    this.subjectStudentGrades = [];
    navigation.navigate('REVIEW_GRADE_SHEET');
  }
}

const capabilities = { ...childRecords, ...childSelection, ...leaveRequests, ...linkedChildren };
type Capabilities = typeof capabilities;
export interface ParentStore extends Capabilities {}
Object.assign(ParentStore.prototype, capabilities);
