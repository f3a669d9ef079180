import { logFailure } from '@/foundation/log';
import type { QuestionCopy, SendResult, WorkFile } from '@/foundation/records';
import { createId } from '@/foundation/refs/cloudRefs';
import { examQuestionRef } from '@/foundation/refs/examRefs';
import { minutesOf } from '@/foundation/runningExam';
import { lastSegment } from '@/foundation/storedNames';
import { cloud } from '@/platform/cloud';
import type { PickedFile } from '@/platform/pickers';
import { isTimeUp } from '@/services/durationLeft';
import type { Kind } from '../outbox/kind';
import { examGiven } from './answers';
import type { ExamStore } from './ExamStore';
import { changeFiles, type GivenFiles, givenFiles, tellTooLate } from '../answering/givenFiles';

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
  /** Whether the running work takes no more files. It may have been handed in on another device. */
  isOver(this: ExamStore): boolean {
    const { dataExamAndType: work } = this;
    if (!work || this.handingIn || !this.watchers.holds('copy')) return true;
    // Photos that were chosen in time may get small enough only later.
    return !this.uploadProcess && isTimeUp(work.startDate, minutesOf(work));
  },

  async attachFiles(this: ExamStore, question: QuestionCopy, picked: readonly PickedFile[]): Promise<SendResult> {
    if (this.isOver()) return tellTooLate(picked);
    const pathOf = (name: string) => `/classroom_resources/${createId()}_${lastSegment(name)}`;
    const files = picked.map((file) => ({ ...file, storedAs: pathOf(file.name) }));
    return changeFiles(this.stores.outbox, 'examFiles', examQuestionRef(question), files);
  },

  /** Takes a file out of an answer. If the school refuses that, the file stays. */
  removeAnswerFile(this: ExamStore, question: QuestionCopy, file: WorkFile): Promise<SendResult> {
    return changeFiles(this.stores.outbox, 'examFiles', examQuestionRef(question), [], [file]);
  },
};
