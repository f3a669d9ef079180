import { logFailure } from '@/foundation/log';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { latest } from '../base/actions';
import { handIn } from '../base/handIn';
import type { ExamStore } from './ExamStore';

/** Removes the marker of the running work, unless it is gone already or belongs to another work by now. */
async function clearMarker(studentKey: string, classworkKey: string | undefined) {
  const profile = documentIn(studentProfileRef(), studentKey);
  const { fields } = await cloud.get(profile, 'server');
  if (fields?.classwork?.classworkKey !== classworkKey) return;
  await cloud.send({ update: profile, fields: { classwork: null } });
}

export const handingIn = {
  /**
   * Hands in the running work, after its answers. Without a connection it waits for one and continues by itself. The
   * result is shown as soon as the marker is gone from the student's profile.
   */
  async updateExam(this: ExamStore, studentKey: string) {
    if (this.handingIn && this.handingIn !== 'refused') return;
    const isWanted = latest(this, 'hand-in');
    const classworkKey = this.dataExamAndType?.classworkKey;
    try {
      const areSaved = await handIn(this, isWanted, async () => {
        const areAllThere = await this.sendAnswers();
        await clearMarker(studentKey, classworkKey);
        return areAllThere;
      });
      if (!isWanted()) return;
      this.forgetOpening();
      if (areSaved) return;
      void this.stores.outbox.drop(this.unsentAnswers());
      alert(strings('answersLost'));
    } catch (error) {
      logFailure('hand-in', error);
    }
  },
};
