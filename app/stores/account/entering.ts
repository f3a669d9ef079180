import { LOGIN_TYPE_OBJ } from '@/foundation/appConfig';
import { pushToObject } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import {
  type AcademicTerm,
  type Account,
  batchOf,
  campusKeyOf,
  type EmployeeProfile,
  type Keyed,
  type Maybe,
  type ParentProfile,
  type ProgramAcademic,
  type StudentProfile,
} from '@/foundation/records';
import { employeesRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { LoginType, Navigation } from '@/foundation/routes';
import { cloud, type DocumentRef } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { removeAdmission, setAdmission, setLoginType, setStudentProfile } from '@/services/appStorage';
import { updateOnUser } from '@/services/presence';
import type { StudentStore } from '../student/StudentStore';
import { interviewOffer } from './interview';
import { ownProfile } from './ownProfile';

/** Fields of a parent's profile that are kept on the device. */
const parentFields = [
  'children',
  'created_at',
  'created_by',
  'date_key',
  'description',
  'file',
  'fileUrl',
  'first_name',
  'full_name',
  'key',
  'keyword',
  'kh_first_name',
  'kh_last_name',
  'last_name',
  'page_key',
  'phone',
  'school',
  'schoolKey',
  'email',
] as const satisfies readonly (keyof ParentProfile)[];

/** What the device has stored about a student since the last start. */
interface Remembered {
  readonly profile?: Maybe<Account>;
  readonly admission?: Maybe<ProgramAcademic>;
  readonly academicYear?: Maybe<AcademicTerm>;
}

/**
 * The student's programme. If the stored programme differs from that of the stored profile, the student had chosen it,
 * and it stays.
 */
function programOf(student: StudentProfile, { profile, admission }: Remembered): ProgramAcademic | null {
  const isChosen = admission && admission.admissionKey !== profile?.program_academic?.admissionKey;
  return isChosen ? admission : (student.program_academic ?? null);
}

/**
 * What happens when a person comes in, with one action for each kind of account. The start of the app, a sign-in and a
 * registration all end here.
 */
export const entering = {
  enterAsStudent(this: StudentStore, found: StudentProfile, navigation: Navigation, remembered: Remembered = {}) {
    const student = ownProfile(found, this.user);
    const program = programOf(student, remembered);
    const isSameProgram = !!program && program.admissionKey === remembered.admission?.admissionKey;
    this.useProgram(program, (isSameProgram && remembered.academicYear) || null);
    this.studentBatch = batchOf(student, program);
    this.placementTest = student.placementTest ?? null;
    this.enter('STUDENT', student);
    const campusKey = campusKeyOf(student);
    if (campusKey) void this.stores.messaging.follow(campusKey);
    this.subscribeAccount(student.key, navigation);

    const remember = async () => {
      // Otherwise the year or term of the former programme would stay.
      if (!isSameProgram) await removeAdmission();
      await setAdmission(program);
    };
    return remember()
      .catch((error) => logFailure('admission', error))
      .then(() => setStudentProfile(student));
  },

  enterAsParent(this: StudentStore, found: ParentProfile) {
    const parent = ownProfile(found, this.user);
    this.enter('PARENT', parent);
    return setStudentProfile(Object.fromEntries(parentFields.map((name) => [name, parent[name]])));
  },

  enterAsLecturer(this: StudentStore, found: EmployeeProfile) {
    const employee = ownProfile(found, this.user);
    this.enter('INSTRUCTOR', employee);
    this.followAccount(documentIn(employeesRef(), employee.key));
    return setStudentProfile(employee);
  },

  enter(this: StudentStore, loginType: LoginType, profile: Account & Keyed) {
    this.uid = profile.key;
    this.account = profile;
    this.becomes(loginType);
    void this.stores.outbox.dropOfOthers();
    if (this.config) this.fillPeriods();
    else void this.learnPeriods().catch((error) => logFailure('current term', error));
    void this.stores.messaging.follow(profile.key);
    updateOnUser(profile.key);
    void setLoginType(LOGIN_TYPE_OBJ[loginType]);
  },

  becomes(this: StudentStore, loginType: LoginType | null) {
    this.loginType = loginType;
    this.teacherAccount = loginType === 'INSTRUCTOR';
    this.parentAccount = loginType === 'PARENT';
  },

  /** Watches the student's profile, and offers the interview of a placement test when there is one. */
  subscribeAccount(this: StudentStore, studentKey: string, navigation: Navigation) {
    const offerInterview = interviewOffer(this.stores, navigation);
    this.followAccount(documentIn(studentProfileRef(), studentKey), (profile) => {
      this.placementTest = profile.placementTest ?? null;
      if (profile.interviewLink) offerInterview();
    });
  },

  /** Watches the person's own profile, which may be changed on another device. */
  followAccount<Profile extends Account>(
    this: StudentStore,
    ref: DocumentRef<Profile>,
    hear?: (profile: Profile) => void,
  ) {
    this.unsubscribeAccount = this.watchers.hold('account', () =>
      cloud.watch(ref, (document) => {
        // A profile that the device does not know still exists.
        if (!document.fields && document.fromCache) return;
        const profile = pushToObject(document);
        this.account = profile ? ownProfile(profile, this.user) : {};
        if (profile) hear?.(profile);
      }),
    );
  },
};
