import { pushToObject } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { PlacementTestQuestion } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { accountTestingRef } from '@/foundation/refs/testingRefs';
import type { Navigation } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, CloudError } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { isLineThere } from '@/services/line';
import { latest } from '../base/actions';
import { sendAllAnswers, unsentAnswers } from '../exam/givenAnswers';
import { handIn } from '../base/handIn';
import { endPart, isRunning, pageAfter } from './ending';
import { PAGES_OF_PART } from './leading';
import type { TestState } from './state';
import { isWriting } from './choosing';
import type { Part, TestRunStore } from './TestRunStore';

export const handingIn = {
  /**
   * Hands in a part, after its answers. Without a connection it waits for one and continues by itself. Then the next
   * page replaces those of the part.
   */
  async submitTesting(this: TestRunStore, part: Part, navigation: Navigation, isTimeUp = false) {
    // The student may confirm only after the time has run out, when the next part is already waiting.
    if (part !== this.part || (this.handingIn && this.handingIn !== 'refused')) return;
    const isWanted = latest(this, 'hand-in');
    try {
      const result = await handIn(this, isWanted, async () => {
        const failed = await this.sendEssays();
        if (failed.length && !isLineThere()) throw new CloudError('offline');
        if (failed.length && !isTimeUp) return { failedFiles: failed };
        const areThere = await sendAllAnswers(this.stores.outbox, 'testAnswer');
        return { failedFiles: failed, areSaved: areThere, state: await endPart(part.studentKey, part.marker) };
      });
      if (!isWanted()) return;
      const { failedFiles, areSaved, state } = result;
      if (!state) {
        // As long as there is time, the files can be sent again or left out.
        this.handingIn = null;
        return alert(`${strings('notSent')} ${failedFiles.join(', ')}`, strings('checkConnection'));
      }
      if (!areSaved) void this.stores.outbox.drop(unsentAnswers(this.stores.outbox, 'testAnswer'));
      if (failedFiles.length) alert(`${strings('notSent')} ${failedFiles.join(', ')}`, strings('answersLost'));
      else if (!areSaved) alert(strings('answersLost'));
      this.leavePart(state, navigation, isTimeUp);
    } catch (error) {
      logFailure('hand-in', error);
    }
  },

  leavePart(this: TestRunStore, state: TestState, navigation: Navigation, isTimeUp = false) {
    const { marker } = this.part ?? {};
    this.watchers.release('part');
    this.ofPart.releaseAll();
    this.keepState(state);
    this.part = null;
    this.drafts = new Map();
    if (this.pause) clearTimeout(this.pause);
    const open = () => navigation.replaceFrom(PAGES_OF_PART, pageAfter(state));
    // The alert is only for the first part of a DEZ test.
    if (!isTimeUp || !marker?.isDEZ || !state.marker) return open();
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
      const state = { marker: latestMarker, registration };
      if (this.part !== part || this.handingIn === 'going' || isRunning(marker, state)) return;
      this.writings().forEach(this.sendText);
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
