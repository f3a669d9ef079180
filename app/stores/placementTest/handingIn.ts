import { pushToObject } from '@/foundation/commonUtils';
import type { ActivePlacementTest, PlacementTestQuestion } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef } from '@/foundation/refs/testingRefs';
import type { Navigation } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { handIn } from '../answering/handIn';
import { isRunning, pageAfter } from './ending';
import { PAGES_OF_PART } from './leading';
import type { TestState } from './state';
import { isWriting } from './choosing';
import { placeOfPart } from './testHandIn';
import type { Part, TestRunStore } from './TestRunStore';

export const handingIn = {
  /** Hands in a part. `followPart` opens the next page as soon as the school has it. */
  async submitTesting(this: TestRunStore, part: Part, isTimeUp = false) {
    // The student may confirm only after the time has run out, when the next part is already waiting.
    if (part !== this.part) return;
    if (isTimeUp) this.isTimeUp = true;
    void this.sendTexts();
    await this.handInPart(part.marker, isTimeUp);
  },

  handInPart(this: TestRunStore, marker: ActivePlacementTest, isTimeUp: boolean) {
    const { program } = this.stores.testing.testingAccount ?? {};
    const what = { title: program?.name ?? '', isTimeUp, marker };
    return handIn(this.stores.outbox, 'testHandIn', placeOfPart(marker), what);
  },

  leavePart(this: TestRunStore, state: TestState, navigation: Navigation) {
    const { marker } = this.part ?? {};
    this.watchers.release('part');
    this.ofPart.releaseAll();
    this.keepState(state);
    this.part = null;
    this.drafts = new Map();
    const open = () => navigation.replaceFrom(PAGES_OF_PART, pageAfter(state));
    // The alert is only for the first part of a DEZ test.
    if (!this.isTimeUp || !marker?.isDEZ || !state.marker) return open();
    alert(strings('runOutTime'), strings('runOutOfTime'), [{ text: 'OK', onPress: open }], { cancelable: false });
  },

  /**
   * Watches the test, since another device may hand in this part or start the next one. Then this device goes on too.
   */
  followPart(this: TestRunStore, part: Part, navigation: Navigation) {
    const { studentKey, marker } = part;
    let known: Partial<TestState> = {};
    const hear = (change: Partial<TestState>, { fromCache }: { readonly fromCache: boolean }) => {
      if (fromCache) return;
      known = { ...known, ...change };
      const { marker: latestMarker, registration } = known;
      if (latestMarker === undefined || registration === undefined) return;
      // Both change at once at the end of the test, but the registration may be told a moment later.
      const used = !latestMarker || registration?.used;
      const state = { marker: latestMarker, registration: registration && { ...registration, used } };
      if (this.part !== part || isRunning(marker, state)) return;
      void this.sendTexts();
      this.leavePart(state, navigation);
    };
    return this.watchers.hold('part', () => {
      const releases = [
        cloud.watch(documentIn(studentProfileRef(), studentKey), (found) =>
          hear({ marker: found.fields?.placementTest ?? null }, found),
        ),
        cloud.watch(documentIn(accountTestingRef(), marker.testingKey), (found) =>
          hear({ registration: pushToObject(found) }, found),
        ),
      ];
      return () => releases.forEach((release) => release());
    });
  },

  /** The number of questions without an answer, including those of kinds that the app can't show. */
  countUnanswered(this: TestRunStore): number {
    const isOpen = ({ studentAnswer }: PlacementTestQuestion) => studentAnswer === null || studentAnswer === undefined;
    return this.tests.reduce((count, set) => {
      if (!isWriting(set)) return count + set.questions.filter(isOpen).length;
      const { text, files } = this.essayOf(set);
      return count + (text || files.length ? 0 : set.questions.length);
    }, 0);
  },
};
