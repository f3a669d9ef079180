import { logFailure } from '@/foundation/log';
import type { Navigation, RouteName } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { setStudentProfile } from '@/services/appStorage';
import { surelyLeft } from '@/services/durationLeft';
import { same } from '../actions';
import { whenKnown } from '../reads';
import { endPart, pageAfter } from './ending';
import { hasSubjects, minutesOf, type Way, wayOf } from './parts';
import { readState, type TestState } from './state';
import type { TestRunStore } from './TestRunStore';

/** The pages of a part. What follows it takes their place. */
export const PAGES_OF_PART: readonly RouteName[] = ['PLACE_MENT_TEST_INFO', 'PLACEMENT_TEST_STUDENT'];

export const leading = {
  /**
   * Leads somebody back to where they go on with their test, if there is one, and tells where. Who stands at the
   * registration already, `isAtForm`, is not told first that a part remains.
   */
  async leadBack(this: TestRunStore, navigation: Navigation, isAtForm = false): Promise<Way | null> {
    const { student } = this.stores;
    if (this.part || this.isLeading) return null;
    const isSame = same(() => student.uid);
    this.isLeading = true;
    try {
      const state = await this.findState(isSame);
      const way = await this.findWay(state, isSame, () => navigation.navigate('PLACEMENT_TEST_STUDENT'));
      // A page that was opened meanwhile, without a line, goes on by itself.
      if (!isSame() || this.part) return null;
      if (way === 'info') navigation.navigate('PLACE_MENT_TEST_INFO');
      if (way === 'runner') navigation.navigate('PLACEMENT_TEST_STUDENT');
      if (way === 'remaining' && !isAtForm) this.tellOfRemaining(state, navigation, isSame);
      if (way === 'over' || (way === 'remaining' && isAtForm)) await this.leaveOver(state, navigation, isSame);
      return way;
    } finally {
      if (isSame()) this.isLeading = false;
    }
  },

  /** Once for each part: several pages may lead back at the same time. */
  tellOfRemaining(this: TestRunStore, state: TestState, navigation: Navigation, isWanted: () => boolean) {
    const begun = state.marker?.startDate?.getTime() ?? null;
    if (this.toldAbout === begun) return;
    this.toldAbout = begun;
    const goOn = () => {
      navigation.navigate('TESTING');
      this.leaveOver(state, navigation, isWanted).catch((error) => {
        logFailure('placement test', error);
        this.toldAbout = null;
      });
    };
    alert('', strings('remainingExam'), [{ text: 'OK', onPress: goOn }], { cancelable: false });
  },

  async findState(this: TestRunStore, isWanted: () => boolean): Promise<TestState> {
    const { student, testing } = this.stores;
    const state = await whenKnown(async () => {
      await testing.fetchTestingEnvironment();
      return readState(student.uid ?? '');
    }, isWanted);
    if (isWanted()) this.keepState(state);
    return state;
  },

  /** What the classroom shows of it, and what a start without a connection goes by. */
  keepState(this: TestRunStore, { marker, registration }: TestState) {
    const { student, testing } = this.stores;
    student.placementTest = marker;
    void setStudentProfile({ ...student.account, placementTest: marker });
    if (!registration) return;
    testing.testingAccount = student.testingAccount = registration;
    testing.recogniseTest(registration.program);
  },

  /** By the school's clock. Without a line to it, a part that seems to have time left opens at once. */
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
    return wayOf(marker, registration, await surelyLeft(student.uid, [marker.startDate, minutes], guess, isWanted));
  },

  /** Hands in a part whose time ran out while the app was closed, and opens what follows. */
  async leaveOver(
    this: TestRunStore,
    { marker, registration }: TestState,
    navigation: Navigation,
    isWanted: () => boolean,
  ) {
    if (!marker || (hasSubjects(marker) && !registration)) return;
    const state = await whenKnown(() => endPart(this.stores.student.uid ?? '', marker), isWanted);
    if (!isWanted()) return;
    this.keepState(state);
    if (hasSubjects(marker)) navigation.replaceFrom(['TESTING', ...PAGES_OF_PART], pageAfter(state));
  },
};
