import { ageFromDateOfBirthday } from '@/foundation/appHelpers';
import { orderByAsc } from '@/foundation/commonUtils';
import type { PlacementTestSet, TestingOptions, TestingRegistration } from '@/foundation/records';
import {
  accountTestingRef,
  questionsOfSetRef,
  testerSetsRef,
  testingDezRef,
  testingDezWithoutConditionRef,
  testingGepRef,
  testingIEPRef,
  testingKindergartenRef,
} from '@/foundation/refs/testingRefs';
import { SUBJECT_DATA } from '@/foundation/tables/commonTables';
import { cloud, type Query, type Source } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { latest } from '../actions';
import { readDocument, readList } from '../reads';
import { subjectOf } from './parts';
import { inGivenOrder, shuffleSet, type WholeSet } from './shuffling';
import type { TestRunStore } from './TestRunStore';

/** The sets of the one IEP level that has no math. */
const WITHOUT_MATH = 'QxWZbDYSxG28dNjjqI7A';
/** From this age on, nobody gets the questions for small children. */
const SCHOOL_AGE = 6;

/** With the questions that a set holds itself, or else those below it. */
async function withQuestions(sets: Query<PlacementTestSet>, set: PlacementTestSet, source?: Source): Promise<WholeSet> {
  const below = questionsOfSetRef(sets, set.key);
  return { ...set, questions: set.questions?.length ? set.questions : await readList(below, source) };
}

/** New sets of a bank, in an order of the applicant's own. */
export const mapTestData = async (bank: Query<PlacementTestSet>, sets: readonly PlacementTestSet[]) =>
  (await Promise.all(sets.map((set) => withQuestions(bank, set, 'server')))).map(shuffleSet);

/** The applicant's copies, as they were given. */
export const mapStudentTestData = async (testingKey: string, sets: readonly PlacementTestSet[]) =>
  (await Promise.all(sets.map((set) => withQuestions(testerSetsRef(testingKey), set)))).map(inGivenOrder);

/** What is asked next. One IEP level goes on with English after Khmer. */
function subjectAndLevel({ programLevel, subject_type }: TestingRegistration, options: TestingOptions | null) {
  const gradeKey = programLevel?.gradeKey ?? '';
  const levelKey = options?.IEP_TESTING_KEY?.[gradeKey] ?? null;
  const subject = subjectOf({ subject_type });
  const { math, english } = SUBJECT_DATA;
  if (levelKey === WITHOUT_MATH) return { subject: subject.key === math.key ? english : subject, levelKey };
  return { subject, levelKey: subject.key === english.key ? gradeKey || null : levelKey };
}

export const questionSets = {
  /** Reads the sets of the part that comes next. Only what the school itself says counts: without sets there is no test. */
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
    // The page below a running part may read anew when the line is back.
    if (!isCurrent() || this.part) return;
    testing.testingAccount = asked;
    this.subject = test.subject_type;
    this.tests = orderByAsc(sets, 'created_at');
  },

  /** The sets of a registration's programme, level and subject. `asked` tells when another subject takes its turn. */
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
