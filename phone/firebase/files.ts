import { readFile } from 'node:fs/promises';
import {
  deleteObject,
  getDownloadURL,
  ref,
  type UploadMetadata,
  type UploadTask,
  uploadBytesResumable,
} from 'firebase/storage';
import { appIn, type Apps, type Script } from './apps';
import { answer, failure, toFailure } from './failures';

const CANCEL = 2;

export function createFiles(apps: Apps, { tell, onEnd }: Script) {
  const tasks = new Map<number, UploadTask>();
  onEnd(() => tasks.forEach((task) => task.cancel()));
  /** The address begins with that of the bucket: `gs://school.appspot.com/photo.jpg`. */
  const placeOf = (name: string, address: string) =>
    ref(appIn(apps, name).files, address.replace(/^gs:\/\/[^/]*\/?/, ''));

  async function upload(appName: string, place: string, content: Uint8Array, about: UploadMetadata, taskId: number) {
    const { contentType, customMetadata } = about;
    const task = uploadBytesResumable(placeOf(appName, place), content, { contentType, customMetadata });
    tasks.set(taskId, task);
    const stateOf = (state: string) => ({
      state,
      bytesTransferred: task.snapshot.bytesTransferred,
      totalBytes: task.snapshot.totalBytes,
    });
    const say = (eventName: string, body: object) => tell('storage_event', { appName, taskId, eventName, body });
    task.on('state_changed', ({ state }) => say('state_changed', stateOf(state)));
    try {
      await task;
    } catch (error) {
      // The browser's library writes this code in another way.
      const { code, message } = toFailure(error);
      const own = failure(code.replace('canceled', 'cancelled'), message);
      say('upload_failure', { ...stateOf('error'), error: own.userInfo });
      throw own;
    } finally {
      tasks.delete(taskId);
    }
    say('state_changed', stateOf('success'));
    say('upload_success', stateOf('success'));
    return stateOf('success');
  }

  return {
    RNFBStorageModule: {
      putFile: (name: string, place: string, file: string, about: UploadMetadata = {}, task: number) =>
        answer(async () => {
          const content = await readFile(file).catch(() => {
            throw failure('file-not-found', 'The local file specified does not exist on the device.');
          });
          return upload(name, place, content, about, task);
        }),
      putString: (name: string, place: string, text: string, _format: string, about: UploadMetadata, task: number) =>
        answer(() => upload(name, place, Buffer.from(text, 'base64'), about, task)),
      async setTaskStatus(_name: string, task: number, status: number) {
        return status === CANCEL && !!tasks.get(task)?.cancel();
      },
      async setMaxUploadRetryTime(name: string, milliseconds: number) {
        appIn(apps, name).files.maxUploadRetryTime = milliseconds;
      },
      getDownloadURL: (name: string, place: string) => answer(() => getDownloadURL(placeOf(name, place))),
      delete: (name: string, place: string) => answer(() => deleteObject(placeOf(name, place))),
    },
  };
}
