import { CloudError, type Files } from '../types';
import type { WithSdk } from './project';

const PATIENCE = 30_000;

export function createFiles(withSdk: WithSdk): Files {
  const addressOf = (path: string) => withSdk((sdk) => sdk.getDownloadURL(sdk.fileAt(sdk.files, path)));

  return {
    addressOf,
    deleteFile: (path) => withSdk((sdk) => sdk.deleteObject(sdk.fileAt(sdk.files, path))),
    async upload(path, file, onProgress) {
      await withSdk(async (sdk) => {
        const content = await sdk.contentOf(file);
        const task = sdk.startUpload(sdk.fileAt(sdk.files, path), content, file.type);
        let moved = -1;
        let timer: ReturnType<typeof setTimeout>;
        await new Promise<void>((resolve, reject) => {
          const giveUp = () => {
            reject(new CloudError('offline'));
            void task.cancel();
          };
          timer = setTimeout(giveUp, PATIENCE);
          const onMove = ({ bytesTransferred, totalBytes }: { bytesTransferred: number; totalBytes: number }) => {
            if (bytesTransferred <= moved) return;
            moved = bytesTransferred;
            clearTimeout(timer);
            timer = setTimeout(giveUp, PATIENCE);
            onProgress?.(totalBytes ? bytesTransferred / totalBytes : 0);
          };
          task.on('state_changed', onMove, null, resolve);
          task.catch(reject);
        }).finally(() => clearTimeout(timer));
      });
      return addressOf(path);
    },
  };
}
