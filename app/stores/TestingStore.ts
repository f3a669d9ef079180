import { makeAutoObservable } from 'mobx';
import { logFailure } from '@/foundation/log';
import type { Campus, Keyed, Maybe, TestingOptions, TestingRegistration } from '@/foundation/records';
import { appCampusRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef, testingOptionRef } from '@/foundation/refs/testingRefs';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { loading, same, Watchers } from './actions';
import { readDocument, readList, type Watched, watchList, whenKnown } from './reads';
import type { Stores } from './registry';

/** Placement tests, and the lists that an applicant or a parent chooses from. */
export class TestingStore {
  /** The registration of whoever is signed in. */
  testingAccount: TestingRegistration | null = null;
  testingOption: TestingOptions | null = null;
  isDEZTesting = false;
  isIEPTesting = false;
  isTestingChinese = false;
  /** A test that the student may still take. */
  retakeTest: TestingRegistration | null = null;
  /** Where the applicant's test was held. */
  testingCampus: Campus | null = null;
  campus: Campus | null = null;
  /** What the picker shows. */
  schoolPrograms: readonly Campus[] = [];
  loadingFetchSchoolProgram = true;

  readonly watchers = new Watchers();

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false, watchers: false }, { autoBind: true, deep: false });
  }

  /** `done` gets the latest registration of a student, if there is one. */
  async fetchAccountTesting(uid: Maybe<string>, done?: (registration: TestingRegistration) => void) {
    if (!uid) return;
    const { student } = this.stores;
    const isSame = same(() => student.uid);
    const read = async () => {
      const profile = await readDocument(documentIn(studentProfileRef(), uid));
      if (!profile?.recent_test_key) return [];
      const registration = readDocument(documentIn(accountTestingRef(), profile.recent_test_key));
      return Promise.all([registration, readDocument(testingOptionRef())]);
    };
    const [registration, options = null] = await whenKnown(read, isSame);
    if (!registration || !isSame()) return;
    this.testingOption = options;
    this.testingAccount = student.testingAccount = registration;
    done?.(registration);
  }

  /** The same, and whom to ask about a test that was taken or is not to be taken. */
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

  /** From here on the school knows the student's test by this one. `done` is called in any case. */
  async startRetakeTest(test: TestingRegistration, done: () => void) {
    const { student } = this.stores;
    const isSame = same(() => student.uid);
    try {
      const { fields: options } = await cloud.get(testingOptionRef());
      if (!isSame()) return;
      this.testingOption = options;
      const isOf = (program: Maybe<Keyed>) => !!program && program.key === test.program?.key;
      this.isDEZTesting = isOf(options?.test_DEZ);
      this.isIEPTesting = isOf(options?.test_IEP);
      this.isTestingChinese = isOf(options?.test_CHINESE);
      const profile = documentIn(studentProfileRef(), test.student?.key);
      await cloud.write({ update: profile, fields: { recent_test_key: test.key } });
    } catch (error) {
      logFailure('placement test', error);
    }
    if (!isSame()) return;
    this.testingAccount = test;
    done();
  }

  fetchSchoolCampus(): Promise<void> {
    // Another picker may have left its list.
    this.schoolPrograms = [];
    return loading(this, 'loadingFetchSchoolProgram', async (isCurrent) => {
      const campuses = await readList({ ...appCampusRef(), orderBy: [['name']] });
      if (isCurrent()) this.schoolPrograms = campuses;
    });
  }

  forgetTester() {
    this.watchers.releaseAll();
    this.retakeTest = null;
    this.testingCampus = null;
    this.campus = null;
    this.testingAccount = null;
  }
}
