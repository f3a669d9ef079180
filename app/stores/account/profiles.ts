import { logFailure } from '@/foundation/log';
import {
  type Admission,
  batchOf,
  type EmployeeProfile,
  type ParentProfile,
  type StudentProfile,
} from '@/foundation/records';
import { employeesRef, parentProfileRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { examToOpen } from '@/foundation/runningExam';
import { schoolTime } from '@/foundation/schoolTime';
import { strings, type TextKey } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { type DocumentRef, failedWith } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { setAdmission } from '@/services/appStorage';
import { drop, loading, same } from '../base/actions';
import { changePhoto } from './profilePhoto';
import { readDocument } from '../base/reads';
import type { StudentStore } from '../student/StudentStore';

type Done = (program: StudentProfile['program_academic'] | null, student?: StudentProfile) => void;

export const profiles = {
  /**
   * Loads the account that has just signed in. `known` is its profile, if that was read already. An account without a
   * profile can't be used, so the device returns to its guest account.
   */
  loadProfile<Profile extends object>(
    this: StudentStore,
    ref: DocumentRef<Profile>,
    known: Profile | undefined,
    enter: (profile: Profile) => Promise<void>,
  ) {
    return loading(this, 'loadingProfile', async (isCurrent) => {
      const askedConfig = this.fetchConfig();
      let problem: TextKey = 'invalidAccount';
      const profile =
        known ??
        (await readDocument(ref).catch((error) => {
          logFailure('profile', error);
          if (failedWith('offline', error)) problem = 'noConnection';
          return null;
        }));
      await askedConfig;
      if (!isCurrent()) return;
      if (profile) return enter(profile);
      await this.signOutWithoutAlert(this.becomeGuest);
      alert(strings(problem));
    });
  },

  fetchStudentProfile(
    this: StudentStore,
    uid: string | null,
    navigation: Navigation,
    done?: Done,
    known?: StudentProfile,
  ) {
    if (!uid) return;
    void this.loadProfile(documentIn(studentProfileRef(), uid), known, async (student) => {
      const entered = this.enterAsStudent(student, navigation);
      const isSame = same(() => this.uid);
      const exam = examToOpen(student, schoolTime());
      const isInExam = !!exam && (await this.stores.exam.fetchDataExamType(student.key, exam, navigation));
      if (!isInExam && isSame()) done?.(this.programAcademic, student);
      await entered;
    });
  },

  fetchParentProfile(this: StudentStore, uid: string | null, done?: Done, known?: ParentProfile) {
    if (!uid) return;
    void this.loadProfile(documentIn(parentProfileRef(), uid), known, (parent) => {
      const entered = this.enterAsParent(parent);
      done?.(null);
      return entered;
    });
  },

  fetchTeacherProfile(this: StudentStore, uid: string | null, done?: Done, known?: EmployeeProfile) {
    if (!uid) return;
    void this.loadProfile(documentIn(employeesRef(), uid), known, (employee) => {
      const entered = this.enterAsLecturer(employee);
      done?.(null);
      return entered;
    });
  },

  async changedProgram(this: StudentStore, { program_academic, academicYear = null }: Admission) {
    drop(this, 'loadingFetchGradeSheet');
    this.gradeSheets = [];
    this.useProgram(program_academic, academicYear);
    this.studentBatch = batchOf(this.account, program_academic);
    await setAdmission(program_academic, academicYear);
  },

  onChagePhoto(this: StudentStore) {
    const profile = documentIn(studentProfileRef(), this.account.key);
    return changePhoto(this, profile, { maxWidth: 1920, maxHeight: 1080 }, this.showPhoto);
  },

  showPhoto(this: StudentStore, fileUrl: string) {
    this.account = { ...this.account, fileUrl };
  },
};
