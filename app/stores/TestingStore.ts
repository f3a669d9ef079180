import { makeAutoObservable } from 'mobx';
import { pushToArray, pushToObject } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { Campus, Maybe, TestingOptions, TestingRegistration } from '@/foundation/records';
import { appCampusRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef, testingOptionRef } from '@/foundation/refs/testingRefs';
import { cloud, CloudError } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { loading, same } from './actions';
import type { Stores } from './registry';

/** Placement tests, and the lists that an applicant or a parent chooses from. */
export class TestingStore {
  /** The registration of whoever is signed in. */
  testingAccount: TestingRegistration | null = null;
  testingOption: TestingOptions | null = null;
  /** What the picker shows. */
  schoolPrograms: readonly Campus[] = [];
  loadingFetchSchoolProgram = true;

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false }, { autoBind: true, deep: false });
  }

  /** `done` gets the latest registration of a student, if there is one. */
  async fetchAccountTesting(uid: Maybe<string>, done?: (registration: TestingRegistration) => void) {
    if (!uid) return;
    const { student } = this.stores;
    const isSame = same(() => student.uid);
    try {
      const { fields: profile } = await cloud.get(documentIn(studentProfileRef(), uid));
      if (!profile?.recent_test_key) return;
      const [found, options] = await Promise.all([
        cloud.get(documentIn(accountTestingRef(), profile.recent_test_key)),
        cloud.get(testingOptionRef()),
      ]);
      const registration = pushToObject(found);
      if (!registration || !isSame()) return;
      this.testingOption = options.fields;
      this.testingAccount = student.testingAccount = registration;
      done?.(registration);
    } catch (error) {
      logFailure('placement test', error);
    }
  }

  /** Fails when the campuses can't be read, and then leaves the list alone. */
  async fetchSchoolCampus(): Promise<void> {
    await loading<TestingStore, void>(this, 'loadingFetchSchoolProgram', async (isCurrent) => {
      const answer = await cloud.find({ ...appCampusRef(), orderBy: [['name']] });
      if (answer.fromCache && !answer.documents.length) throw new CloudError('offline');
      if (isCurrent()) this.schoolPrograms = pushToArray(answer);
    });
  }

  forgetTester() {
    this.testingAccount = null;
  }
}
