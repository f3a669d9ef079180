import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { strings } from '@/foundation/translator';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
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
   * Hands in the running work: see `handIn`. The result is shown as soon as the marker is gone from the student's
   * profile.
   */
  updateExam(this: ExamStore, studentKey: string, isTimeUp = false): Promise<void> {
    if (isTimeUp) this.isTimeUp = true;
    const classworkKey = this.dataExamAndType?.classworkKey;
    return handIn(this, {
      sendRest: async () => ((await this.sendAnswers()) ? '' : strings('answersRefused')),
      end: () => clearMarker(studentKey, classworkKey),
      advice: strings('tellTeacher'),
      leave: () => {
        this.forgetOpening();
        void this.stores.outbox.drop(this.unsentAnswers());
      },
    });
  },
};
