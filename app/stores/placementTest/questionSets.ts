import { CONFIG } from '@/foundation/appConfig';
import { ageFromDateOfBirthday } from '@/foundation/appHelpers';
import { orderByAsc } from '@/foundation/commonUtils';
import type { PlacementTestSet, TestingOptions, TestingRegistration } from '@/foundation/records';
import {
  accountTestingRef,
  questionsOfSetRef,
  testingDezRef,
  testingDezWithoutConditionRef,
  testingGepRef,
  testingIEPRef,
  testingKindergartenRef,
} from '@/foundation/refs/testingRefs';
import { SUBJECT_DATA } from '@/foundation/tables/commonTables';
import { cloud, type Query } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { latest } from '../base/actions';
import { readDocument, readList } from '../base/reads';
import { subjectOf } from './parts';
import { shuffleSet, type WholeSet } from './shuffling';
import type { TestRunStore } from './TestRunStore';

/** From this age on, applicants don't get the questions for small children. */
const SCHOOL_AGE = 6;

/** Adds the questions, which are part of the set or documents below it. */
async function withQuestions(bank: Query<PlacementTestSet>, set: PlacementTestSet): Promise<WholeSet> {
  const below = questionsOfSetRef(bank, set.key);
  return { ...set, questions: set.questions?.length ? set.questions : await readList(below, 'server') };
}

/** New sets from a question bank, with questions in a random order. */
export const mapTestData = async (bank: Query<PlacementTestSet>, sets: readonly PlacementTestSet[]) =>
  (await Promise.all(sets.map((set) => withQuestions(bank, set)))).map(shuffleSet);

/** The next subject and its level. At one IEP level, English comes after Khmer. */
function subjectAndLevel({ programLevel, subject_type }: TestingRegistration, options: TestingOptions | null) {
  const gradeKey = programLevel?.gradeKey ?? '';
  const levelKey = options?.IEP_TESTING_KEY?.[gradeKey] ?? null;
  const subject = subjectOf({ subject_type });
  const { math, english } = SUBJECT_DATA;
  if (levelKey === CONFIG.IEP_WITHOUT_MATH) return { subject: subject.key === math.key ? english : subject, levelKey };
  return { subject, levelKey: subject.key === english.key ? gradeKey || null : levelKey };
}

export const questionSets = {
  /**
   * Reads the sets of the next part from the server. If there are none, there is no test, so the device's own copy
   * won't do.
   */
  async fetchQuestions(this: TestRunStore) {
    const { testing } = this.stores;
    const isCurrent = latest(this, 'questions');
    const place = documentIn(accountTestingRef(), testing.testingAccount?.key);
    const [found] = await Promise.all([readDocument(place, 'server'), testing.fetchTestingEnvironment()]);
    if (!found) throw new Error('no registration');
    testing.recogniseTest(found.program);
    const isOfSubject = testing.isDEZTesting || testing.isIEPTesting;
    const test = isOfSubject ? { ...found, subject_type: subjectOf(found) } : found;
    if (isOfSubject && !found.subject_type) {
      await cloud.send({ update: place, fields: { subject_type: test.subject_type } });
    }
    const { asked, sets } = await this.fetchQuestionData(test);
    // The page below a running part may read again when the connection returns.
    if (!isCurrent() || this.part) return;
    testing.testingAccount = asked;
    this.subject = test.subject_type;
    this.asked = asked.subject_type;
    this.sets = orderByAsc(sets, 'created_at');
  },

  /** Reads the sets for a registration's programme, level and subject. `asked` is the registration with that subject. */
  async fetchQuestionData(this: TestRunStore, test: TestingRegistration) {
    const { isDEZTesting, isIEPTesting, isGEPTesting, isTestingChinese, testingOption } = this.stores.testing;
    const read = async (bank: Query<PlacementTestSet>, own = bank) => mapTestData(bank, await readList(own, 'server'));
    const dez = testingDezWithoutConditionRef();
    if (isTestingChinese) return { asked: test, sets: [] };
    if (isDEZTesting) {
      const own = testingDezRef(testingOption?.DEZ_TYPE, test.subject_type, test.programLevel);
      return { asked: test, sets: await read(dez, own) };
    }
    if (isIEPTesting) {
      const { subject, levelKey } = subjectAndLevel(test, testingOption);
      const asked = { ...test, subject_type: subject };
      return { asked, sets: await read(dez, testingIEPRef(subject, levelKey)) };
    }
    const isSmall = isGEPTesting && !!test.dob && ageFromDateOfBirthday(test.dob) < SCHOOL_AGE;
    return { asked: test, sets: await read(isSmall ? testingKindergartenRef() : testingGepRef()) };
  },
};
