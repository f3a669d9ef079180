import type { Navigation, RouteName } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import { offline } from '@/platform/cloud/patience';
import { setStudentProfile } from '@/services/appStorage';
import { durationLeftAtSchool } from '@/services/durationLeft';
import { offer } from '../account/offer';
import { same } from '../base/actions';
import { retryWhenOnline } from '../base/reads';
import { pageAfter } from './ending';
import { hasSubjects, minutesOf, type Way, wayOf } from './parts';
import { readState, type TestState } from './state';
import type { TestRunStore } from './TestRunStore';

/** The pages of a part. The page of the next part replaces them. */
export const PAGES_OF_PART: readonly RouteName[] = ['PLACE_MENT_TEST_INFO', 'PLACEMENT_TEST_STUDENT'];

/** Who wants to go on with a test: the student, the registration form, or nobody when the app starts. */
export type Asker = 'student' | 'form' | 'nobody';

export const leading = {
  /**
   * Opens the page on which the applicant goes on with the test, and returns which one. On the registration form, a
   * part whose time has run out is handed in at once. Elsewhere the applicant is told first, and then led to the form.
   */
  async leadBack(this: TestRunStore, navigation: Navigation, by: Asker = 'student'): Promise<Way | null> {
    const { student } = this.stores;
    if (this.part) return null;
    // The student may ask for the test while it is still being looked for.
    if (by !== 'nobody') this.isAsked = true;
    if (this.isLeading) return null;
    const isSame = same(() => student.uid);
    const isAtForm = by === 'form';
    const open = (page: 'PLACE_MENT_TEST_INFO' | 'PLACEMENT_TEST_STUDENT') =>
      isAtForm ? navigation.replaceFrom(['TESTING'], page) : navigation.navigate(page);
    this.isLeading = true;
    try {
      const state = await this.findState(isSame);
      const way = await this.findWay(state, isSame, () => open('PLACEMENT_TEST_STUDENT'));
      // Without a connection the running part may be open already. Then it goes on by itself.
      if (!isSame() || this.part) return null;
      if (way === 'info' && this.isAsked) open('PLACE_MENT_TEST_INFO');
      if (way === 'info' && !this.isAsked) this.offerTest(navigation);
      if (way === 'runner') open('PLACEMENT_TEST_STUDENT');
      if (way === 'remaining' && !isAtForm) this.tellOfRemaining(navigation);
      if (way === 'over' || (way === 'remaining' && isAtForm)) await this.handInOverdue(state, navigation, isSame);
      return way;
    } finally {
      if (isSame()) this.isLeading = this.isAsked = false;
    }
  },

  /** A test that waits opens by itself only until the student has seen it. */
  offerTest(this: TestRunStore, navigation: Navigation) {
    offer(this.stores, navigation, 'placement test', () => {
      if (this.isSeen) return;
      // Already now, since the student may leave the page while its code is still being loaded.
      this.isSeen = true;
      navigation.navigate('PLACE_MENT_TEST_INFO');
    });
  },

  /** Several pages may call this, but the alert must only open once. */
  tellOfRemaining(this: TestRunStore, navigation: Navigation) {
    if (this.isTold) return;
    this.isTold = true;
    const goOn = () => {
      this.isTold = false;
      // Also in place of a form that is open already: it only looks for a test when it opens.
      navigation.replaceFrom(['TESTING'], 'TESTING');
    };
    alert('', strings('remainingExam'), [{ text: 'OK', onPress: goOn }], { cancelable: false });
  },

  async findState(this: TestRunStore, isWanted: () => boolean): Promise<TestState> {
    const { student, testing } = this.stores;
    const state = await retryWhenOnline(async () => {
      await testing.fetchTestingEnvironment();
      return readState(student.uid ?? '');
    }, isWanted);
    if (isWanted()) this.keepState(state);
    return state;
  },

  /** Stores the state of the test for the classroom, and for the next start without a connection. */
  keepState(this: TestRunStore, { marker, registration }: TestState) {
    const { student, testing } = this.stores;
    // Not for a parent who is registering a child.
    if (!marker && !registration) return;
    student.placementTest = marker;
    void setStudentProfile({ ...student.account, placementTest: marker });
    if (!registration) return;
    testing.testingAccount = student.testingAccount = registration;
    testing.recogniseTest(registration.program);
  },

  /**
   * Finds out by the school's clock where to go on. Without a connection, a part that seems to have time left is opened
   * at once.
   */
  async findWay(
    this: TestRunStore,
    { marker, registration }: TestState,
    isWanted: () => boolean,
    open: () => void,
  ): Promise<Way | null> {
    const way = wayOf(marker, registration, Infinity);
    if (way !== 'runner' || !marker) return way;
    const { student, testing } = this.stores;
    const minutes = minutesOf(testing.testingOption, hasSubjects(marker));
    const guess = (seconds: number) => seconds > 0 && open();
    return wayOf(
      marker,
      registration,
      await durationLeftAtSchool(student.uid, [marker.startDate, minutes], guess, isWanted),
    );
  },

  /** Hands in a part whose time ran out while the app was closed, and opens the next page. */
  async handInOverdue(
    this: TestRunStore,
    { marker, registration }: TestState,
    navigation: Navigation,
    isWanted: () => boolean,
  ) {
    if (!marker || (hasSubjects(marker) && !registration)) return;
    const state = await retryWhenOnline(async () => {
      const { isWaiting } = await this.handInPart(marker, true);
      if (isWaiting) offline();
      // Otherwise the part may still look as if it ran.
      await cloud.whenUpToDate();
      return readState(this.stores.student.uid ?? '', 'server', marker.testingKey);
    }, isWanted);
    if (!isWanted()) return;
    this.keepState(state);
    if (hasSubjects(marker)) navigation.replaceFrom(['TESTING', ...PAGES_OF_PART], pageAfter(state));
  },
};
