import { LOGIN_TYPE_OBJ } from '@/foundation/appConfig';
import {
  clearStudentStorage,
  getAdmission,
  getLoginType,
  getStudentProfile,
  setAdmission,
  setLoginType,
  setStudentProfile,
} from '@/services/appStorage';
import { pushToObject, TimeLeft } from '@/foundation/commonUtils';
import { getServerTime, updateOnUser } from '@/services/presence';
import {
  type AcademicEnvironment,
  type Account,
  batchOf,
  type ParentProfile,
  type StudentProfile,
} from '@/foundation/records';
import { configRef, employeesRef, parentProfileRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { testingOptionRef } from '@/foundation/refs/testingRefs';
import { type Navigation, switchRoute } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, type Document, type DocumentRef, type User } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { openLink } from '@/platform/links';
import { logFailure } from '@/foundation/log';
import { same } from '../actions';
import { readDocument, whenKnown } from '../reads';
import type { StudentStore } from './StudentStore';

/** What a parent's profile is kept with on the device. */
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

export const parentCopy = (profile: ParentProfile): Partial<ParentProfile> =>
  Object.fromEntries(parentFields.map((name) => [name, profile[name]]));

/** A document, or nothing when it can't be read: a start goes on with what the device knows. */
const read = async <Stored>(ref: DocumentRef<Stored>): Promise<Document<Stored> | null> => {
  try {
    return await cloud.get(ref);
  } catch (error) {
    logFailure('start', error);
    return null;
  }
};

/** Whether the school says that there is no such document, rather than that nobody could be asked. */
const isGone = (document: Document<unknown> | null) => !!document && !document.fields && !document.fromCache;

/** An interview is only offered to who has time for it. */
export const isInExam = ({ classwork, placementTest, schoolExam }: StudentProfile) =>
  [classwork, placementTest, schoolExam].some((exam) => exam?.startDate);

/** What no programme has settled is as the school has it now. */
export function fillPeriods(store: StudentStore, { term = null, year = null }: AcademicEnvironment) {
  store.term ??= term;
  store.academicTerm ??= term;
  store.academicYear ??= year;
}

export const environment = {
  /**
   * Keeps the signed-in student's profile as the school has it. `isKnown`: what stands there now was read and asked
   * a moment ago.
   */
  subscribeAccount(this: StudentStore, studentKey: string, navigation: Navigation, isKnown = false) {
    let asking = false;
    this.unsubscribeAccount = this.watchers.hold('account', () =>
      cloud.watch(documentIn(studentProfileRef(), studentKey), (document) => {
        // A profile that is only unknown here is not gone.
        if (!document.fields && document.fromCache) return;
        const profile = pushToObject(document);
        this.account = profile ?? {};
        if (!profile) return;
        this.uid = studentKey;
        this.placementTest = profile.placementTest ?? null;
        const link = profile.interviewLink;
        if (isKnown) {
          // What the device remembers comes first, then the same from the school.
          isKnown = document.fromCache;
          return;
        }
        if (!link || asking || isInExam(profile)) return;
        asking = true;
        const answered = (act?: () => void) => () => {
          asking = false;
          act?.();
        };
        navigation.navigate('CLASSROOM_TAB');
        this.loadingProfile = false;
        alert(
          'Interview Placement Test',
          link,
          [
            { text: 'Cancel', style: 'cancel', onPress: answered() },
            { text: 'Start Now', style: 'cancel', onPress: answered(() => void openLink(link)) },
          ],
          { cancelable: false },
        );
      }),
    );
  },

  /** The school's current year and term. Read once; without the document there are none. */
  async fetchConfig(this: StudentStore) {
    if (this.config) return this.config;
    const found = await read(configRef());
    this.config = found?.fields ?? (isGone(found) ? {} : null);
    return this.config ?? {};
  },

  /** After a start without a connection, as soon as there is one. */
  async learnPeriods(this: StudentStore) {
    const isSame = same(() => this.uid);
    const config = await whenKnown(() => readDocument(configRef()), isSame);
    if (!isSame()) return;
    this.config ??= config;
    fillPeriods(this, config ?? {});
  },

  /** Loads all that an account needs, and opens the main tabs. What can't be read is taken from the device. */
  async fetchEnvironment(this: StudentStore, user: User | null, navigation: Navigation) {
    this.loading = true;
    this.uid = user?.uid ?? null;
    this.user = user;
    this.routeLogin = !!user;
    // On a slow line every answer takes its time, so nothing waits for another.
    const askedOptions = read(testingOptionRef());
    const askedProfile = read(documentIn(studentProfileRef(), this.uid));
    const loginType = (await getLoginType())?.loginType ?? null;
    this.loginType = loginType;
    const cached = await getStudentProfile();
    const known: Account = cached && cached.key === this.uid ? cached : {};
    this.account = known;

    const config = await this.fetchConfig();
    const { admission, academicYear: year } = await getAdmission();
    if (admission) this.programAcademic = admission;
    const option = admission?.program?.programOption?.key;
    this.term = this.academicTerm = (option === 2 && year) || config.term || null;
    this.academicYear = (option === 1 && year) || config.year || null;
    if (!this.config) void this.learnPeriods().catch((error) => logFailure('start', error));

    if (!user) {
      this.loadingStudent = false;
      this.loading = false;
      return navigation.reset(switchRoute('MAIN_TAB'));
    }

    this.stores.messaging.follow(user.uid);
    this.becomes(loginType);
    const options = await askedOptions;
    this.placementTestDuration = options?.fields?.placementTestDuration || 50;
    this.loading = false;
    updateOnUser(user.uid);

    const found = await askedProfile;
    const wasStudent = loginType === 'STUDENT' && !isGone(found) && !!known.key;
    const student = (found && pushToObject(found)) ?? (wasStudent ? (known as StudentProfile) : null);
    if (student) return this.openStudent(student, navigation);

    navigation.reset(switchRoute('MAIN_TAB'));
    if (this.teacherAccount) void this.openEmployee(known.key);
    else if (this.parentAccount) void this.openParent(known.key);
  },

  /** Goes on as this student, also in a test or an exam that was running when the app stopped. */
  async openStudent(this: StudentStore, student: StudentProfile, navigation: Navigation) {
    if (student.campus?.key) this.stores.messaging.follow(student.campus.key);
    void setLoginType(LOGIN_TYPE_OBJ.STUDENT);
    this.becomes('STUDENT');
    const email = this.account.email;
    this.subscribeAccount(student.key, navigation);
    this.placementTest = student.placementTest ?? null;
    navigation.reset(switchRoute('MAIN_TAB'));
    this.uid = student.key;
    this.displayName = student.full_name || student.displayName || null;
    this.displayEmail = email || student.email || null;
    this.photoUrl = student.fileUrl || student.photoURL || null;
    this.account = student;
    const { admission, academicYear } = await getAdmission();
    this.programAcademic = admission ?? student.program_academic ?? null;
    this.studentBatch = batchOf(student, this.programAcademic);
    await setAdmission(this.programAcademic, academicYear).catch((error) => logFailure('admission', error));
    await setStudentProfile(student);

    if (this.placementTest?.startDate) return this.resumePlacementTest(student.key, navigation);
    const exam = student.schoolExam ?? student.classwork;
    if (exam?.startDate) void this.stores.exam.fetchDataExamType(student.key, exam, navigation);
  },

  async resumePlacementTest(this: StudentStore, studentKey: string, navigation: Navigation) {
    const test = this.placementTest;
    if (!test?.startDate) return;
    const isSame = same(() => this.uid);
    const { status, timestamp } = await getServerTime(studentKey);
    if (!isSame()) return;
    const left = 60 * this.placementTestDuration - TimeLeft(test.startDate, new Date(timestamp));
    if (left > 0) return navigation.navigate('PLACEMENT_TEST_STUDENT');
    if (test.isDEZ) {
      const open = () => navigation.navigate('TESTING');
      return alert('', strings('remainingExam'), [{ text: 'OK', onPress: open }], { cancelable: false });
    }
    // This device's clock may be wrong, and what it ends is gone: the next start looks again.
    if (status === 'offline') return;
    this.placementTest = null;
    const profile = documentIn(studentProfileRef(), studentKey);
    await cloud
      .write({ update: profile, fields: { placementTest: null } })
      .catch((error) => logFailure('placement test', error));
  },

  async openEmployee(this: StudentStore, key: string | undefined) {
    const isSame = same(() => this.uid);
    const found = await read(documentIn(employeesRef(), key));
    if (!isSame()) return;
    if (isGone(found)) return this.forgetAccount();
    const employee = found && pushToObject(found);
    if (!employee) return;
    this.becomes('INSTRUCTOR');
    this.account = employee;
    await setStudentProfile(employee);
  },

  async openParent(this: StudentStore, key: string | undefined) {
    const isSame = same(() => this.uid);
    const found = await read(documentIn(parentProfileRef(), key));
    if (!isSame()) return;
    if (isGone(found)) return this.forgetAccount();
    const parent = found && pushToObject(found);
    if (!parent) return;
    this.becomes('PARENT');
    this.account = parent;
    await setStudentProfile(parentCopy(parent));
  },

  /** The profile of a lecturer or parent is no longer there. */
  async forgetAccount(this: StudentStore) {
    this.account = {};
    this.becomes(null);
    await setLoginType(null);
    await clearStudentStorage();
  },

  async fetchEnvironmentNoNavigation(this: StudentStore, record: (Partial<User> & Account) | null) {
    this.uid = record?.uid ?? record?.key ?? null;
    this.photoUrl = record?.fileUrl ?? null;
    this.user = record?.uid ? { email: '', ...record, uid: record.uid } : null;
    const loginType = (await getLoginType())?.loginType;
    const cached = await getStudentProfile();
    this.account = cached && cached.key === this.uid ? cached : {};
    if (record?.uid) updateOnUser(record.uid);
    const { term } = await this.fetchConfig();
    this.term = term ?? null;
    this.teacherAccount = loginType === 'INSTRUCTOR';
    this.parentAccount = loginType === 'PARENT';
    this.routeLogin = true;
  },

  /** Seconds left of the placement test that is running, by the school's clock. */
  async fetchPlacementTestDuration(this: StudentStore, uid: string): Promise<number | null> {
    const startDate = this.placementTest?.startDate;
    if (!startDate) return null;
    const { timestamp } = await getServerTime(uid);
    return 60 * this.placementTestDuration - TimeLeft(startDate, new Date(timestamp));
  },
};
