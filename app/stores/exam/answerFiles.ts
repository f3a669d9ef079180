import { logFailure } from '@/foundation/log';
import type { AttachedFile, QuestionCopy, WorkFile } from '@/foundation/records';
import { createId } from '@/foundation/refs/cloudRefs';
import { examQuestionRef } from '@/foundation/refs/examRefs';
import { lastSegment } from '@/foundation/storedNames';
import { cloud, CloudError } from '@/platform/cloud';
import type { PickedFile } from '@/platform/pickers';
import { isLineLost } from '@/services/line';
import { schoolTime } from '@/services/presence';
import { removedIn } from './answers';
import type { ExamStore } from './ExamStore';

async function upload({ uri, name, size, type: picked }: PickedFile): Promise<AttachedFile> {
  const fileType = picked || 'application/octet-stream';
  const filename = `/classroom_resources/${createId()}_${lastSegment(name)}`;
  const downloadUrl = await cloud.files.upload(filename, { uri, type: fileType });
  const type = fileType.replace(/\/[^/]*$/, '');
  return { filename, downloadUrl, fileSize: Number(size ?? 0), fileType, type, name, key: createId() };
}

export const answerFiles = {
  /**
   * Stores the files of an answer that are not stored yet, one after the other, and names those that did not go up. Once
   * there is no connection, nobody waits for each of the others to fail.
   */
  async uploadExamFiles(files: readonly WorkFile[]) {
    const stored: AttachedFile[] = [];
    const failedFiles: string[] = [];
    let isOffline = isLineLost();
    for (const file of files) {
      if (!('uri' in file)) {
        stored.push(file);
        continue;
      }
      try {
        if (isOffline) throw new CloudError('offline');
        stored.push(await upload(file));
      } catch (error) {
        isOffline = error instanceof CloudError && error.code === 'offline';
        logFailure('answer file', error);
        failedFiles.push(file.name);
      }
    }
    return { files: stored, failedFiles };
  },

  /** Saves an answer without one of its files. Refused, it is given up, and the file stays. */
  async removeAnswerFile(this: ExamStore, question: QuestionCopy, answer: unknown, file: WorkFile) {
    const { outbox } = this.stores;
    const place = examQuestionRef(question);
    // Otherwise a text that still waits would be given up too.
    void this.saveTypedAnswers(place.$ref);
    const former = this.unsentAnswers(place.$ref);
    const removed = [...removedIn(former), ...('filename' in file ? [file.filename] : [])];
    const what = { question: place, answer, answeredAt: schoolTime(), removed };
    const result = await outbox.send('examAnswer', place.$ref, { what });
    const isRefused = !result.sent && !result.isWaiting && !result.unchanged;
    const own = this.unsentAnswers(place.$ref).filter(({ id }) => !former.some((act) => act.id === id));
    void outbox.drop(isRefused ? own : former);
    return result;
  },
};
