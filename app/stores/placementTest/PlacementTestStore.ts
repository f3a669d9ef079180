// No page uses this. Applicants take the test of `TestRunStore` instead.
import { makeAutoObservable } from 'mobx';
import { randomQuestions, shuffleArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { loading } from '../base/actions';
import { readDocument, readList } from '../base/reads';
import type { Stores } from '../registry';
import {
  placementTestLevel,
  setsOf,
  type Skill,
  type SkillQuestion,
  type SkillSet,
  type SkillTest,
  type SkillTester,
  skillTestRef,
  TEST_ROUTE,
  testerSetRef,
} from './skillTests';

/** These pages are not built. */
interface Navigation {
  navigate(route: Skill | 'test_success'): void;
}

type Give = (questions: readonly SkillQuestion[]) => void;

/**
 * Logs the error and doesn't pass it on, so a caller of the methods below can't tell a failure
 * from the promise.
 */
const noted = (error: unknown) => logFailure('skill test', error);

/** A placement test that goes skill by skill. */
export class PlacementTestStore {
  loading = false;
  loadingActivity = false;
  progressUpdateTest = false;
  /** The question set of the current skill. */
  selectedActivity: Partial<SkillSet> = {};
  placementTestInfo: SkillTest = {};
  countdown = 0;

  constructor(readonly stores: Stores) {
    // With `deep: false`, only replacing a field is noticed, not a change inside its object.
    // `autoBind` lets pages pass the methods on as plain functions.
    makeAutoObservable(this, { stores: false }, { autoBind: true, deep: false });
  }

  fetchPlacementTestInfo(studentKey: string, placementTestKey: string, done: (info: SkillTest) => void) {
    return loading(this, 'loading', async (isCurrent) => {
      // The failure is caught here and not at the end, so that `done` is still called, then with
      // an empty info.
      const info = await readDocument(skillTestRef({ key: studentKey, placementTestKey })).catch(noted);
      if (!isCurrent()) return;
      this.placementTestInfo = info ?? {};
      done(this.placementTestInfo);
    });
  }

  startTest(student: SkillTester, navigation: Navigation) {
    return loading(this, 'loading', async () => {
      const [first] = TEST_ROUTE;
      const { starting, testStatus } = this.placementTestInfo;
      // A test that has begun goes on at the skill that `submitTest` noted last. This relies on
      // `placementTestInfo`, so `fetchPlacementTestInfo` has to come first.
      if (starting) return navigation.navigate(testStatus ?? first);
      // Only the document changes here. The store keeps the info it has read until it is fetched
      // again.
      await cloud.write({ update: skillTestRef(student), fields: { starting: true, testStatus: first } });
      navigation.navigate(first);
    }).catch(noted);
  }

  /** A student keeps the questions that were drawn first. */
  fetchActivity(student: SkillTester, skill: Skill, done: Give) {
    if (!TEST_ROUTE.includes(skill)) return;
    return loading(this, 'loadingActivity', async (isCurrent) => {
      // The info holds, under the skill's name, a reference to the student's own copy of the set.
      // Without one, a set is drawn.
      const own = this.placementTestInfo[skill];
      const set = own ? await readDocument(own) : await this.draw(student, skill);
      // `done` isn't called when there is no set or when this call is no longer the current one.
      if (!set || !isCurrent()) return;
      this.selectedActivity = set;
      done(set.questions ?? []);
    }).catch(noted);
  }

  private async draw(student: SkillTester, skill: Skill) {
    // Shuffling and taking the first picks a set at random. An empty list gives null, and then
    // nothing is shown. The info is passed along because the reading list depends on the earlier
    // totals.
    const [picked] = shuffleArray(await readList(setsOf(skill, this.placementTestInfo)));
    if (!picked) return null;
    const set = this.randomQuestions(picked);
    // Awaited, so that the attempt to store the questions is over before the student sees them.
    await this.setStudentPlacementTest(student, set, skill);
    return set;
  }

  setStudentPlacementTest(student: SkillTester, set: SkillSet, skill: Skill) {
    return loading(this, 'loading', async () => {
      const own = testerSetRef(student, skill, set.key);
      // The copy and the reference to it go out in one write. The reference is what makes
      // `fetchActivity` find these questions again.
      await cloud.write({ set: own, fields: set }, { update: skillTestRef(student), fields: { [skill]: own } });
    }).catch(noted);
  }

  randomQuestions(set: SkillSet): SkillSet {
    // This calls the imported function, not the method of the same name, so it doesn't recurse.
    return randomQuestions(set);
  }

  /**
   * Saves the answers within the student's copy of the set. The total and the next skill are left
   * to `submitTest`.
   */
  updateAnswerTest(student: SkillTester, set: SkillSet, questions: readonly SkillQuestion[]) {
    return loading(this, 'progressUpdateTest', async () => {
      const own = testerSetRef(student, set.skillKey, set.key);
      await cloud.write({ set: own, fields: { ...set, questions } });
    }).catch(noted);
  }

  /** Ends a skill. Reading is the last one, and tells the level. */
  submitTest(student: SkillTester, set: SkillSet, questions: readonly SkillQuestion[], navigation: Navigation) {
    const { key, skillKey: skill, testingTypeKey } = set;
    // A question without an answer counts as wrong.
    const correct = questions.filter(({ answer }) => answer?.isCorrect).length;
    // Past the end of the route there is no entry, so `testStatus` becomes null after the last
    // skill.
    const next = TEST_ROUTE[TEST_ROUTE.indexOf(skill) + 1] ?? null;
    const isLast = skill === 'reading';
    // False for the other skills, and spreading false adds no field. For reading, 6 right answers
    // out of 8 give a level with 75 percent.
    const level = isLast && { level: placementTestLevel(questions.length, correct, testingTypeKey) };
    const profile = documentIn(studentProfileRef(), student.key);
    return loading(this, 'progressUpdateTest', async () => {
      await cloud.write(
        { update: testerSetRef(student, skill, key), fields: { questions } },
        { update: skillTestRef(student), fields: { testStatus: next, [`total_${skill}`]: correct, ...level } },
        ...(isLast ? [{ update: profile, fields: { placementTestCompleted: true } }] : []),
      );
      // Reached only once the write has succeeded. After a failure the student stays where they
      // are.
      navigation.navigate('test_success');
    }).catch(noted);
  }
}
