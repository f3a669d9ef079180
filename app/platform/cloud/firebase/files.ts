import { offline, withPatience } from '../patience';
import { CloudError, type Files } from '../types';
import { lazily } from './lazily';
import type { Sdk, WithSdk } from './project';

const PATIENCE = 30_000;

const open = async ({ openFiles, app, auth, project }: Sdk) => ({ ...(await openFiles(app, project)), auth });
type FilesSdk = Awaited<ReturnType<typeof open>>;

interface Upload {
  readonly task: Awaited<ReturnType<FilesSdk['startUpload']>>['task'];
  /** Milliseconds for which nothing may move. */
  readonly patience?: number;
}

/** Gives up when nothing has moved for a while: the library itself would try for ten minutes. */
async function finish({ task, patience = PATIENCE }: Upload, onProgress?: (part: number) => void) {
  let moved = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const finished = new Promise<void>((resolve, reject) => {
    const waitAnew = () => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        reject(new CloudError('offline'));
        void task.cancel();
      }, patience);
    };
    const onMove = ({ bytesTransferred, totalBytes }: { bytesTransferred: number; totalBytes: number }) => {
      if (bytesTransferred <= moved) return;
      moved = bytesTransferred;
      waitAnew();
      onProgress?.(moved / totalBytes);
    };
    waitAnew();
    task.on('state_changed', onMove, null, resolve);
    task.catch(reject);
  });
  await finished.finally(() => clearTimeout(timer));
}

export function createFiles(withSdk: WithSdk): Files {
  const withFiles = lazily(() => withSdk(open));
  const inTime = <Result>(work: (sdk: FilesSdk) => Promise<Result>) =>
    withFiles((sdk) => withPatience(work(sdk), offline, PATIENCE));
  const addressOf = (path: string) => inTime((sdk) => sdk.getDownloadURL(sdk.placeOf(path)));

  return {
    addressOf,
    deleteFile: (path) => inTime((sdk) => sdk.deleteObject(sdk.placeOf(path))),
    async upload(path, file, onProgress) {
      await withFiles(async (sdk) => {
        // By this the access rules know who may delete it again.
        const owner = sdk.auth.currentUser?.uid ?? '';
        await finish(await sdk.startUpload(path, file, owner), onProgress);
      });
      return addressOf(path);
    },
  };
}
