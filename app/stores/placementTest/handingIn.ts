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
import { latest } from '../actions';
import { sendAllAnswers, unsentAnswers } from '../givenAnswers';
import { handIn } from '../handIn';
import { endPart, isRunning, pageAfter } from './ending';
import { PAGES_OF_PART } from './leading';
import type { TestState } from './state';
import type { Part, TestRunStore } from './TestRunStore';

export const handingIn = {
  /**
   * Hands in a part: first its answers, then the part. Without a connection it waits for one and goes on by itself. What
   * follows takes the place of the part's pages.
   */
  async submitTesting(this: TestRunStore, part: Part, navigation: Navigation, isTimeUp = false) {
    // The question whether to hand in may be answered when the time has run out and the next part waits.
    if (part !== this.part || (this.handingIn && this.handingIn !== 'refused')) return;
    const isWanted = latest(this, 'hand-in');
    try {
      const { failedFiles, areSaved, state } = await handIn(this, isWanted, async () => {
        const failed = await this.sendEssays();
        if (failed.length && !isLineThere()) throw new CloudError('offline');
        const areThere = await sendAllAnswers(this.stores.outbox, 'testAnswer');
        return { failedFiles: failed, areSaved: areThere, state: await endPart(part.studentKey, part.marker) };
      });
      if (!isWanted()) return;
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
    this.keepState(state);
    this.part = null;
    this.drafts = new Map();
    if (this.pause) clearTimeout(this.pause);
    const open = () => navigation.replaceFrom(PAGES_OF_PART, pageAfter(state));
    // Only in the first part of a DEZ test.
    if (!isTimeUp || !marker?.isDEZ || !state.marker) return open();
    alert(strings('runOutTime'), strings('runOutOfTime'), [{ text: 'OK', onPress: open }], { cancelable: false });
  },

  /** Another device may hand in the part that is open here, or go on to the next one. Then this one follows. */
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

  /** How many questions have no answer, also those of a kind that can't be shown. */
  countUnanswered(this: TestRunStore): number {
    const written = new Set(this.writings().map(({ key }) => key));
    const isOpen = ({ studentAnswer }: PlacementTestQuestion) => studentAnswer === null || studentAnswer === undefined;
    return this.tests
      .filter(({ key }) => !written.has(key))
      .reduce((count, { questions }) => count + questions.filter(isOpen).length, 0);
  },
};
