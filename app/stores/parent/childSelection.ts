import { logFailure } from '@/foundation/log';
import type { AcademicTerm, Admission, ProgramAcademic, StudentProfile } from '@/foundation/records';
import { admissionCampusRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import { drop, latest } from '../base/actions';
import { readDocument } from '../base/reads';
import { recordsOf } from '../records/gradeRecords';
import type { ParentStore } from './ParentStore';

/** The child that a parent looks at, in one of the child's programmes. */
export interface ChildSelection {
  readonly child: StudentProfile;
  readonly program: ProgramAcademic;
  readonly batchKey: string | null;
  /** The year or term of the admission. If it names none, the school's current one counts. */
  readonly period: AcademicTerm | null;
}

/** Flags that are up while the child's records are read. */
const recordFlags = [
  'loadingGetChildInfo',
  'loadingFetchGradeSheet',
  'loadingFetchAllSubjectStudentGrade',
  'loadingFetchGradeTranscript',
  'loadingGetExercises',
  'loadingAttendanceCount',
] as const;

export const childSelection = {
  onSelectedChild(this: ParentStore, child: StudentProfile, navigation: Navigation) {
    return this.select(child, () => navigation.navigate('CHILD_PROFILE'));
  },

  onSelectedChildCheckGrade(this: ParentStore, child: StudentProfile, navigation: Navigation) {
    return this.select(child, () => navigation.navigate('PARENT_CHECK_GRADE'));
  },

  onSelectedChildCheckGradeByTranscript(this: ParentStore, child: StudentProfile, navigation: Navigation) {
    return this.select(child, () => navigation.navigate('GRADE_TRANSCRIPT'));
  },

  /** Only children who have a programme here can be selected. */
  async select(this: ParentStore, child: StudentProfile, open: () => void) {
    const program = child.program_academic;
    if (!program) return alert(strings('noInformation'));
    const isLatest = latest(this, 'selection');
    const admission = await cloud
      .get(admissionCampusRef(program.admissionKey))
      .catch((error) => logFailure('admission', error));
    if (!isLatest()) return;
    if (!admission?.fields) {
      alert(strings(!admission || admission.fromCache ? 'noConnection' : 'noInformation'));
      return;
    }
    this.lookAt(child, program, admission.fields);
    open();
  },

  /** Shows another programme of the child. */
  async changedProgram(this: ParentStore, chosen: Admission) {
    const { childAccount: child } = this;
    if (!child) return;
    const program = chosen.program_academic;
    const isLatest = latest(this, 'selection');
    const admission = await readDocument(admissionCampusRef(program.admissionKey));
    if (isLatest()) this.lookAt(child, program, admission ?? chosen);
  },

  /** Forgets the records of the former selection. Otherwise they would be shown under the name of the new one. */
  lookAt(
    this: ParentStore,
    child: StudentProfile,
    program: ProgramAcademic,
    { batchKey = null, academicYear = null }: Pick<Admission, 'batchKey' | 'academicYear'>,
  ) {
    const former = recordsOf(this);
    this.selection = { child, program, batchKey, period: academicYear };
    if (recordsOf(this) === former) return;
    for (const flag of recordFlags) drop(this, flag);
    this.schedules = [];
    this.gradeSheets = [];
    this.subjectStudentGrades = [];
    this.allGradeByTranscript = [];
    this.exercises = [];
    this.totalAttendance = null;
  },

  /** Ends a choice of a child or a programme that is still on its way. */
  stopSelecting(this: ParentStore) {
    latest(this, 'selection');
  },

  leaveChild(this: ParentStore) {
    this.stopSelecting();
    this.selection = null;
  },
};
