import type { AttachedFile, QuestionCopy, WorkFile } from '@/foundation/records';
import { createId } from '@/foundation/refs/cloudRefs';
import { examQuestionRef } from '@/foundation/refs/examRefs';
import { lastSegment } from '@/foundation/storedNames';
import { isPicked, uploadWork } from './uploadWork';
import { removedIn } from './answers';
import type { ExamStore } from './ExamStore';
import { possiblyStored } from './givenAnswers';

export const answerFiles = {
  /** Uploads the files of an answer that are not stored yet, and names those that failed. */
  async uploadExamFiles(files: readonly WorkFile[]) {
    const known = await uploadWork(files, (name) => `/classroom_resources/${createId()}_${lastSegment(name)}`);
    return {
      files: known.filter((file): file is AttachedFile => !isPicked(file)),
      failedFiles: known.filter(isPicked).map(({ name }) => name),
    };
  },

  /** Saves an answer without one of its files. If the school refuses that, the file stays. */
  async removeAnswerFile(this: ExamStore, question: QuestionCopy, answer: unknown, file: WorkFile) {
    const { outbox } = this.stores;
    const place = examQuestionRef(question);
    // Otherwise a text that is not saved yet would be lost.
    void this.saveTypedAnswers(place.$ref);
    const former = this.unsentAnswers(place.$ref);
    const removed = [...removedIn(former), ...('filename' in file ? [file.filename] : [])];
    // The former answers stay on their way, so the school may have what is shown now.
    const before = [
      ...possiblyStored(outbox, 'examAnswer', place.$ref, this.storedAnswer(question)),
      this.answerOf(question),
    ];
    const what = { question: place, answer, before, removed };
    const result = await outbox.send('examAnswer', place.$ref, { what });
    const isRefused = !result.sent && !result.isWaiting && !result.unchanged;
    const own = this.unsentAnswers(place.$ref).filter(({ id }) => !former.some((act) => act.id === id));
    void outbox.drop(isRefused ? own : former);
    return result;
  },
};
