import { logFailure } from '@/foundation/log';
import type { AttachedFile, WorkFile } from '@/foundation/records';
import { createId } from '@/foundation/refs/cloudRefs';
import { cloud, CloudError, failedWith } from '@/platform/cloud';
import type { PickedFile } from '@/platform/pickers';
import { isLineLost } from '@/services/line';

/** Gives the path for a file. The key is a new one for each. */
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
 * Uploads the files of an answer that are not stored yet, one after the other. Those that fail stay in the list as they
 * were picked. When the connection is lost, the others are not tried.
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
