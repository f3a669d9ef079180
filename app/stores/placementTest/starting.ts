import { logFailure, quietly } from '@/foundation/log';
import type { TestingRegistration } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef, questionsOfSetRef, testerSetsRef } from '@/foundation/refs/testingRefs';
import type { Navigation } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, failedWith, type Write } from '@/platform/cloud';
import { documentIn, SERVER_TIME } from '@/platform/cloud/values';
import { fetchForExam } from '@/services/examFormulas';
import { once } from '../base/actions';
import { begin, openIfBegun } from '../answering/begin';
import { PAGES_OF_PART } from './leading';
import { subjectOf, wayOf } from './parts';
import type { WholeSet } from './shuffling';
import { readState, type TestState } from './state';
import { isWriting } from './choosing';
import type { TestRunStore } from './TestRunStore';

/** Writes the applicant's own copy of a set. Only essays keep their questions in the set itself. */
function copyOf(testingKey: string, set: WholeSet): readonly Write[] {
  const copies = testerSetsRef(testingKey);
  const place = documentIn(copies, set.key);
  if (isWriting(set)) return [{ set: place, fields: set }];
  const questions = questionsOfSetRef(copies, set.key);
  return [
    { set: place, fields: { ...set, questions: null } },
    ...set.questions.map((question) => ({ set: documentIn(questions, question.key), fields: question })),
  ];
}

const tellFailure = (isOffline: boolean) =>
  isOffline ? alert(strings('noConnection'), strings('checkConnection')) : alert(strings('wentWrong'));

export const starting = {
  /**
   * Starts the part whose questions were read. Returns false if it can't be started any more, for example because the
   * applicant went on with the test on another device.
   */
  async startTest(this: TestRunStore, navigation: Navigation): Promise<boolean> {
    const { exam, student, testing } = this.stores;
    const test = testing.testingAccount;
    if (!test) return false;
    const studentKey = test.student?.key ?? student.uid ?? '';
    const start = await once(this, 'loadingStartTest', async () => {
      await fetchForExam(this.tests);
      return begin(
        this.stores,
        studentKey,
        async () => !this.isNext(test, await readState(studentKey, 'server', test.key)),
        () => this.startOf(studentKey, test),
      );
    });
    if (start?.state === 'done') return false;
    if (start?.state === 'started') navigation.push('PLACEMENT_TEST_STUDENT');
    // A student of the school may be in the middle of another exam.
    if (start?.state === 'running') await exam.fetchDataExamType(studentKey, start.exam, navigation);
    if (start?.state === 'unclear') openIfBegun(this.stores, start.former, navigation);
    if (start?.state === 'offline' || start?.state === 'refused') tellFailure(start.state === 'offline');
    return true;
  },

  /** Whether the questions that were read are those of the next part. */
  isNext(this: TestRunStore, { key }: TestingRegistration, { marker, registration }: TestState): boolean {
    const isSameSubject = registration?.subject_type?.key === this.subject?.key;
    return registration?.key === key && isSameSubject && wayOf(marker, registration, Infinity) === 'info';
  },

  startOf(this: TestRunStore, studentKey: string, test: TestingRegistration): readonly Write[] {
    const { isDEZTesting: isDEZ, isIEPTesting } = this.stores.testing;
    const subject_type = isDEZ || isIEPTesting ? subjectOf({ subject_type: this.asked }) : null;
    const placementTest = { startDate: SERVER_TIME, testingKey: test.key, isDEZ, subject_type };
    return [
      {
        update: documentIn(accountTestingRef(), test.key),
        fields: { isTakingTest: true, ...(subject_type && { subject_type }) },
      },
      { update: documentIn(studentProfileRef(), studentKey), fields: { placementTest } },
      ...this.tests.flatMap((set) => copyOf(test.key, set)),
    ];
  },

  /** Ends a test without questions. */
  async onDone(this: TestRunStore, navigation: Navigation, studentKey: string) {
    const { testing } = this.stores;
    const test = testing.testingAccount;
    if (!test) return;
    await once(this, 'loadingStartTest', async () => {
      try {
        await cloud.send(
          { update: documentIn(studentProfileRef(), studentKey), fields: { placementTest: null } },
          { update: documentIn(accountTestingRef(), test.key), fields: { used: true } },
        );
      } catch (error) {
        logFailure('placement test', error);
        return tellFailure(failedWith('offline', error));
      }
      testing.testingAccount = { ...test, used: true };
      // The classroom shows how to reach the campus.
      quietly('placement test', testing.fetchTestingInfo(studentKey));
      if (test.noTakeTest) navigation.replaceFrom(PAGES_OF_PART, 'CONGRATULATIONS');
      else navigation.navigate('CLASSROOM_TAB');
    });
  },
};
