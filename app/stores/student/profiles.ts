import { setAdmission, setStudentProfile } from '@/services/appStorage';
import { pushToObject } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import { updateOnUser } from '@/services/presence';
import { type Account, type Admission, type AcademicTerm, batchOf, type StudentProfile } from '@/foundation/records';
import { admissionCampusRef, employeesRef, parentProfileRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { LoginType, Navigation } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, type DocumentRef } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { openLink } from '@/platform/links';
import { loading } from '../actions';
import { changePhoto } from '../profilePhoto';
import { fillPeriods, isInExam, parentCopy } from './environment';
import type { StudentStore } from './StudentStore';

type Done = (program: StudentProfile['program_academic'] | null, student?: StudentProfile) => void;

/** Offers the interview of a placement test. */
function offerInterview(link: string) {
  const open = () => void openLink(link);
  const buttons = [
    { text: strings('cancel'), style: 'cancel' as const },
    { text: strings('startNow'), style: 'cancel' as const, onPress: open },
  ];
  alert(strings('interviewPlacementTest'), link, buttons, { cancelable: false });
}

export const profiles = {
  /** The kind of account, wherever it is learned. */
  becomes(this: StudentStore, loginType: LoginType | null) {
    this.loginType = loginType;
    this.teacherAccount = loginType === 'INSTRUCTOR';
    this.parentAccount = loginType === 'PARENT';
  },

  /**
   * Reads the profile of whoever has just signed in. Without one nobody can use the account, so it is signed out again.
   */
  async readProfile<Stored extends Account>(this: StudentStore, ref: DocumentRef<Stored>, isCurrent: () => boolean) {
    const found = await cloud.get(ref).catch((error) => logFailure('profile', error));
    if (!isCurrent()) return null;
    const profile = found && pushToObject(found);
    if (profile) return profile;
    const isMissing = !!found && !found.fromCache;
    await this.signOutWithoutAlert();
    this.loadingProfile = false;
    alert(strings(isMissing ? 'invalidAccount' : 'noConnection'));
    // Nobody could look up an account for the next try.
    void this.becomeGuest();
    return null;
  },

  /** What each start does for an account that is already known. */
  async settleIn(this: StudentStore, uid: string) {
    updateOnUser(uid);
    const config = await this.fetchConfig();
    this.academicYear ??= config.year ?? null;
    return config;
  },

  fetchStudentProfile(this: StudentStore, uid: string | null, navigation: Navigation, done?: Done) {
    if (!uid) return;
    void loading(this, 'loadingProfile', async (isCurrent) => {
      const student = await this.readProfile(documentIn(studentProfileRef(), uid), isCurrent);
      if (!student) return;
      this.account = student;
      await setStudentProfile(student);
      if (student.interviewLink && !isInExam(student)) offerInterview(student.interviewLink);

      this.uid = student.key;
      this.becomes('STUDENT');
      this.displayName = student.full_name || student.displayName || null;
      this.displayEmail = student.email ?? null;
      this.photoUrl = student.fileUrl || student.photoURL || null;

      const program = student.program_academic ?? null;
      const admission = program && readAdmission(program.admissionKey);
      const config = await this.settleIn(student.key);
      const year = (await admission)?.academicYear;
      if (!isCurrent()) return;
      this.useProgram(program, year ?? null);
      if (program) fillPeriods(this, config);
      this.studentBatch = batchOf(student, program);
      void setAdmission(program, year).catch((error) => logFailure('admission', error));
      if (student.campus?.key) this.stores.messaging.follow(student.campus.key);

      const exam = student.schoolExam ?? student.classwork;
      const isOpen = !!exam?.startDate && (await this.stores.exam.fetchDataExamType(student.key, exam, navigation));
      if (!isCurrent()) return;
      this.loadingProfile = false;
      if (!isOpen) done?.(program, student);
      // From here on the profile is watched; what has just been asked and opened is not repeated.
      if (isCurrent()) this.subscribeAccount(student.key, navigation, true);
    });
  },

  fetchParentProfile(this: StudentStore, uid: string | null, done?: Done) {
    if (!uid) return;
    void loading(this, 'loadingProfile', async (isCurrent) => {
      const parent = await this.readProfile(documentIn(parentProfileRef(), uid), isCurrent);
      if (!parent) return;
      this.account = parent;
      this.becomes('PARENT');
      await setStudentProfile(parentCopy(parent));
      const config = await this.settleIn(uid);
      if (!isCurrent()) return;
      fillPeriods(this, config);
      this.showNames(parent);
      this.programAcademic = null;
      this.studentBatch = null;
      this.uid = uid;
      this.loadingProfile = false;
      done?.(null);
    });
  },

  fetchTeacherProfile(this: StudentStore, uid: string | null, done?: Done) {
    if (!uid) return;
    void loading(this, 'loadingProfile', async (isCurrent) => {
      const employee = await this.readProfile(documentIn(employeesRef(), uid), isCurrent);
      if (!employee) return;
      this.becomes('INSTRUCTOR');
      this.account = employee;
      const { term, year } = await this.settleIn(uid);
      if (!isCurrent()) return;
      this.term = this.academicTerm = term ?? null;
      this.academicYear = year ?? null;
      this.uid = uid;
      await setStudentProfile(employee);
      this.showNames(employee);
      this.programAcademic = null;
      this.loadingProfile = false;
      done?.(null);
    });
  },

  showNames(this: StudentStore, profile: Account) {
    this.displayName = profile.full_name || this.user?.displayName || null;
    this.displayEmail = profile.email || this.account.email || null;
    this.photoUrl = profile.fileUrl || this.user?.photoURL || null;
  },

  /** A student with several programmes looks at one of them: its year or term heads every class path. */
  useProgram(this: StudentStore, program: Admission['program_academic'] | null, year: AcademicTerm | null) {
    this.programAcademic = program;
    if (program?.program?.programOption?.key === 1) this.academicYear = year;
    else this.academicTerm = year;
    this.term = year;
  },

  async changedProgram(this: StudentStore, admission: Admission) {
    this.useProgram(admission.program_academic, admission.academicYear ?? null);
    this.studentBatch = batchOf(this.account, admission.program_academic);
    await setAdmission(admission.program_academic, admission.academicYear);
  },

  onChagePhoto(this: StudentStore) {
    const profile = documentIn(studentProfileRef(), this.account.key);
    return changePhoto(this, profile, { maxWidth: 1920, maxHeight: 1080 }, this.showPhoto);
  },

  showPhoto(this: StudentStore, fileUrl: string) {
    this.account = { ...this.account, fileUrl };
  },

  cloneProfile() {},
};

async function readAdmission(key: string) {
  const found = await cloud.get(admissionCampusRef(key)).catch((error) => logFailure('admission', error));
  return found?.fields ?? null;
}
