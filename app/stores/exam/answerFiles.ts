import { logFailure } from '@/foundation/log';
import type { QuestionCopy, SendResult, WorkFile } from '@/foundation/records';
import { createId } from '@/foundation/refs/cloudRefs';
import { examQuestionRef } from '@/foundation/refs/examRefs';
import { lastSegment } from '@/foundation/storedNames';
import { cloud } from '@/platform/cloud';
import type { PickedFile } from '@/platform/pickers';
import type { Kind } from '../outbox/kind';
import { examGiven } from './answers';
import type { ExamStore } from './ExamStore';
import { changeFiles, type GivenFiles, givenFiles } from './givenFiles';

/** Files that are attached to a written answer, or taken out of it. */
export const examFiles: Kind<GivenFiles<QuestionCopy>, PickedFile, QuestionCopy> = {
  ...examGiven,
  ...givenFiles,
  // Only now, since the school may refuse the answer without them.
  async show({ what }) {
    const deleting = what.removed.map(({ filename }) => cloud.files.deleteFile(filename));
    await Promise.all(deleting).catch((error) => logFailure('answer file', error));
    return true;
  },
};

export const answerFiles = {
  attachFiles(this: ExamStore, question: QuestionCopy, picked: readonly PickedFile[]): Promise<SendResult> {
    const pathOf = (name: string) => `/classroom_resources/${createId()}_${lastSegment(name)}`;
    const files = picked.map((file) => ({ ...file, storedAs: pathOf(file.name) }));
    return changeFiles(this.stores.outbox, 'examFiles', examQuestionRef(question), files);
  },

  /** Takes a file out of an answer. If the school refuses that, the file stays. */
  removeAnswerFile(this: ExamStore, question: QuestionCopy, file: WorkFile): Promise<SendResult> {
    return changeFiles(this.stores.outbox, 'examFiles', examQuestionRef(question), [], [file]);
  },
};
