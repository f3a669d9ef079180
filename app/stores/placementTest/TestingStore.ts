import { makeAutoObservable } from 'mobx';
import { logFailure } from '@/foundation/log';
import type {
  Campus,
  Fields,
  Keyed,
  Maybe,
  SchoolProgram,
  StudentProfile,
  TestingOptions,
  TestingRegistration,
} from '@/foundation/records';
import { appCampusRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef, testingOptionRef } from '@/foundation/refs/testingRefs';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { same, Watchers } from '../base/actions';
import { readDocument, type Watched, watchList, retryWhenOnline } from '../base/reads';
import type { Stores } from '../registry';

/** Gets null when there is no registration. */
type Found = (registration: TestingRegistration | null) => void;

/**
 * What the classroom needs to know of placement tests. Everything that only the pages of a test need is in files that
 * are loaded with them, such as `schoolPrograms.ts`.
 */
export class TestingStore {
  /** The registration of the person who is signed in. */
  testingAccount: TestingRegistration | null = null;
  testingOption: TestingOptions | null = null;
  /** The kind of the test, which depends on its programme. */
  isDEZTesting = false;
  isIEPTesting = false;
  isGEPTesting = false;
  isTestingChinese = false;
  /** A test that the student may still take. */
  retakeTest: TestingRegistration | null = null;
  /** The campus of the applicant's test. */
  testingCampus: Campus | null = null;
  campus: Campus | null = null;

  loading = false;
  /** A registration is being sent or read. */
  process = false;
  /** The choices in the open picker. */
  schoolPrograms: readonly SchoolProgram[] = [];

  readonly watchers = new Watchers();

  // No page reads these
  loadingFetchSchoolProgram = true;
  testerInfo: TestingRegistration | readonly [] = [];
  testingOnlineProfile: Fields | null = null;
  registerType: unknown = null;
  studentProfile: StudentProfile | null = null;

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false, watchers: false }, { autoBind: true, deep: false });
  }

  async fetchTestingEnvironment() {
    this.testingOption ??= await readDocument(testingOptionRef());
  }

  /** `done` gets the latest registration of a student. Fails when it can't be read. */
  async fetchTesterAccount(uid: string, done: Found) {
    const isSame = same(() => this.stores.student.uid);
    const profile = await readDocument(documentIn(studentProfileRef(), uid));
    const key = profile?.recent_test_key;
    const registration = key ? await this.readRegistration(key, isSame) : null;
    if (isSame()) done(registration);
  }

  private async readRegistration(key: string, isWanted: () => boolean): Promise<TestingRegistration | null> {
    const [registration, options] = await Promise.all([
      readDocument(documentIn(accountTestingRef(), key)),
      readDocument(testingOptionRef()),
    ]);
    if (isWanted()) this.testingOption = options;
    return registration;
  }

  /** `done` gets the latest registration of a student, if there is one. */
  async fetchAccountTesting(uid: Maybe<string>, done?: (registration: TestingRegistration) => void) {
    if (!uid) return;
    const { student } = this.stores;
    const isSame = same(() => student.uid);
    const keep: Found = (registration) => {
      if (!registration) return;
      this.testingAccount = student.testingAccount = registration;
      done?.(registration);
    };
    await retryWhenOnline(() => this.fetchTesterAccount(uid, keep), isSame);
  }

  /**
   * Like `fetchAccountTesting`. After the test, or when none is needed, it also reads the campus, which answers
   * questions about it.
   */
  fetchTestingInfo(uid: Maybe<string>) {
    return this.fetchAccountTesting(uid, ({ used, isTakingTest, noTakeTest, campus }) => {
      if (!campus || !(used || isTakingTest || noTakeTest)) return;
      this.watchers.hold('campus', () =>
        cloud.watch(documentIn(appCampusRef(), campus.key), ({ fields }) => {
          this.testingCampus = this.campus = fields;
        }),
      );
    });
  }

  fetchRetakeTest(studentKey: string): Watched {
    const open = [
      ['student.key', '==', studentKey],
      ['used', '==', false],
    ] as const;
    return watchList(this.watchers, 'retake', { ...accountTestingRef(), where: open, limit: 1 }, ([test = null]) => {
      this.retakeTest = test;
    });
  }

  onUnsubscribeRetakeTest() {
    this.watchers.release('retake');
  }

  /** Makes this the student's current test. `done` is called even when that fails. */
  async startRetakeTest(test: TestingRegistration, done: () => void) {
    const { student } = this.stores;
    const isSame = same(() => student.uid);
    try {
      const options = await readDocument(testingOptionRef());
      if (!isSame()) return;
      this.testingOption = options;
      this.recogniseTest(test.program);
      const profile = documentIn(studentProfileRef(), test.student?.key);
      await cloud.write({ update: profile, fields: { recent_test_key: test.key } });
    } catch (error) {
      logFailure('placement test', error);
    }
    if (!isSame()) return;
    this.testingAccount = test;
    done();
  }

  /** Finds out the kind of a test by its programme. `testingOption` has to be there already. */
  recogniseTest(program: Maybe<Keyed>) {
    const { test_DEZ, test_IEP, test_GEP, test_CHINESE } = this.testingOption ?? {};
    const isOf = (kind: Maybe<Keyed>) => !!kind && kind.key === program?.key;
    this.isDEZTesting = isOf(test_DEZ);
    this.isIEPTesting = isOf(test_IEP);
    this.isGEPTesting = isOf(test_GEP);
    this.isTestingChinese = isOf(test_CHINESE);
  }
}
