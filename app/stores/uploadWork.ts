import { logFailure } from '@/foundation/log';
import type { AttachedFile, WorkFile } from '@/foundation/records';
import { createId } from '@/foundation/refs/cloudRefs';
import { cloud, CloudError, failedWith } from '@/platform/cloud';
import type { PickedFile } from '@/platform/pickers';
import { isLineLost } from '@/services/line';

/** Where a file is stored. Its key is like no other. */
type PathOf = (name: string, key: string) => string;

export const isPicked = (file: WorkFile): file is PickedFile => 'uri' in file;

async function upload({ uri, name, size, type: picked }: PickedFile, pathOf: PathOf): Promise<AttachedFile> {
  const fileType = picked || 'application/octet-stream';
  const key = createId();
  const filename = pathOf(name, key);
  const downloadUrl = await cloud.files.upload(filename, { uri, type: fileType });
  const type = fileType.replace(/\/[^/]*$/, '');
  return { filename, downloadUrl, fileSize: Number(size ?? 0), fileType, type, name, key };
}

/**
 * Stores the files of an answer that are not stored yet, one after the other. Those that did not go up come back as they
 * were picked. Once there is no connection, nobody waits for each of the others to fail.
 */
export async function uploadWork(files: readonly WorkFile[], pathOf: PathOf): Promise<readonly WorkFile[]> {
  const known: WorkFile[] = [];
  let isOffline = isLineLost();
  for (const file of files) {
    try {
      if (isPicked(file) && isOffline) throw new CloudError('offline');
      known.push(isPicked(file) ? await upload(file, pathOf) : file);
    } catch (error) {
      isOffline = failedWith('offline', error);
      logFailure('answer file', error);
      known.push(file);
    }
  }
  return known;
}
