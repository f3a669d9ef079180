import { pushToObject } from '@/foundation/commonUtils';
import { logFailure, quietly } from '@/foundation/log';
import type { Keyed, Maybe, StudentProfile } from '@/foundation/records';
import { employeesRef, parentProfileRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { testingOptionRef } from '@/foundation/refs/testingRefs';
import { type Navigation, switchRoute } from '@/foundation/routes';
import { examToOpen, latestStart, type Markers } from '@/foundation/runningExam';
import { schoolTime } from '@/foundation/schoolTime';
import { cloud, type Document, type DocumentRef, type User } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { getAdmission, getLoginType, getStudentProfile, isExamStarting } from '@/services/appStorage';
import { recallSchoolClock } from '@/services/presence';
import { same } from '../base/actions';
import { leadToTest } from './leadToTest';
import { ownProfile } from './ownProfile';
import type { StudentStore } from '../student/StudentStore';

/** Reads a document. If that fails, the app starts with what the device has stored. */
const read = <Stored>(ref: DocumentRef<Stored>): Promise<Document<Stored> | void> =>
  cloud.get(ref).catch((error) => logFailure('start', error));

/** Whether the server says that the document does not exist. */
const isGone = (document: Document<unknown> | void) => !!document && !document.fields && !document.fromCache;

/** Starts the app for a person who signed in earlier. */
export const start = {
  /** Loads what an account needs and opens the main tabs. */
  async fetchEnvironment(this: StudentStore, user: User | null, navigation: Navigation) {
    this.loading = true;
    this.uid = user?.uid ?? null;
    this.user = user;
    this.routeLogin = !!user;
    // All at once, since each answer takes a while on a slow connection.
    const askedConfig = this.fetchConfig();
    const askedOptions = read(testingOptionRef());
    const profileRef = documentIn(studentProfileRef(), this.uid);
    // A student's profile is watched from then on. This watch reaches until there, or it would be read twice.
    const release = cloud.watch(profileRef, () => {});
    const askedStudent = read(profileRef).finally(() => setTimeout(release));

    this.becomes((await getLoginType())?.loginType ?? null);
    const profile = await getStudentProfile();
    const known = profile && profile.key === this.uid ? ownProfile(profile, user) : null;
    this.account = known ?? {};
    await recallSchoolClock();
    await askedConfig;
    if (!user) {
      this.fillPeriods();
      this.loadingStudent = false;
      this.loading = false;
      return navigation.reset(switchRoute('MAIN_TAB'));
    }
    const options = await askedOptions;
    this.placementTestDuration = options?.fields?.placementTestDuration || 50;
    this.loading = false;

    const found = await askedStudent;
    const ofDevice = this.loginType === 'STUDENT' && !isGone(found) ? (known as StudentProfile | null) : null;
    const student = (found && pushToObject(found)) ?? ofDevice;
    if (student) {
      const remembered = this.enterAsStudent(student, navigation, { profile: known, ...(await getAdmission()) });
      navigation.reset(switchRoute('MAIN_TAB'));
      await remembered;
      await this.resumeTest(student, navigation);
      const mayBegin = await isExamStarting();
      if (mayBegin || !found || found.fromCache) this.openWhenBegun(student, navigation, mayBegin);
      return;
    }
    navigation.reset(switchRoute('MAIN_TAB'));
    if (this.teacherAccount) void this.goOn(documentIn(employeesRef(), known?.key), this.enterAsLecturer);
    else if (this.parentAccount) void this.goOn(documentIn(parentProfileRef(), known?.key), this.enterAsParent);
  },

  /** Continues as this lecturer or parent. Without a connection the profile on the device is used. */
  async goOn<Profile extends Keyed>(
    this: StudentStore,
    ref: DocumentRef<Profile>,
    enter: (profile: Profile) => Promise<void>,
  ) {
    const isSame = same(() => this.uid);
    // Many pages show this person, and none of them has to read it again. This watch stays beside the one of
    // `followAccount`: if that replaced it, the profile would be read twice.
    this.watchers.hold('profile', () => cloud.watch(ref, () => {}));
    const found = await read(ref);
    if (!isSame()) return;
    if (isGone(found)) return this.signOutWithoutAlert(this.becomeGuest);
    await enter((found && pushToObject(found)) ?? (this.account as Profile));
  },

  /** Opens the test or exam that was running when the app was closed, unless it is open already. */
  async resumeTest(this: StudentStore, student: StudentProfile, navigation: Navigation) {
    if (student.placementTest?.startDate) return quietly('placement test', leadToTest(this.stores, navigation));
    const { exam } = this.stores;
    const { dataExamAndType: open } = exam;
    const running = examToOpen(student, schoolTime());
    if (!running || (open && open.classworkKey === running.classworkKey)) return;
    void exam.fetchDataExamType(student.key, running, navigation);
  },

  /**
   * Opens a test or exam that has begun since `former`, as soon as the school says so: this device may have been without
   * a connection. With `mayBegin`, its start has left the device, but may have stalled on its way and arrive only later.
   */
  openWhenBegun(this: StudentStore, former: Maybe<Markers>, navigation: Navigation, mayBegin: boolean) {
    this.watchers.hold('start', () =>
      cloud.watch(documentIn(studentProfileRef(), this.uid), (found) => {
        const student = pushToObject(found);
        const hasBegun = !!student && latestStart(student) > latestStart(former);
        if (hasBegun || !(mayBegin || found.fromCache)) this.watchers.release('start');
        if (hasBegun) quietly('running exam', this.resumeTest(student, navigation));
      }),
    );
  },
};
