import { logFailure } from '@/foundation/log';
import type { AttachedFile, WorkFile } from '@/foundation/records';
import { createId } from '@/foundation/refs/cloudRefs';
import { lastSegment } from '@/foundation/storedNames';
import { cloud, CloudError } from '@/platform/cloud';
import type { PickedFile } from '@/platform/pickers';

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
    let isOffline = false;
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
};
