import { type DownloadOptions, files } from '@/platform/files';
import { removeSpace, removeSpecialStr, removeSpecialStrAdd_, splitExtension } from '@/foundation/commonUtils/texts';
import { checkUrl, validFile } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';
import { addEnding, findSound } from './soundNames';

const DOCUMENTS = 'documents/KestavinSchool';
const VIDEOS = 'documents/videos';

/** Files that an earlier version of the app stored are only found by exactly these names. */
const dashed = (name: string) => removeSpecialStrAdd_(removeSpace(name));
const bare = (name: string) => removeSpecialStr(removeSpace(name));
const withExtension = (name: string) => dashed(name) + splitExtension(name);

/** The rules above remove all Khmer letters, so without this mark all books with a Khmer name would be one file. */
const mark = (name: string) => (/\P{ASCII}/u.test(name) ? hash(name) : '');

/** A short name for a file that has none. */
export function hash(text: string): string {
  let sum = 0x811c9dc5;
  for (const letter of text) sum = Math.imul(sum ^ (letter.codePointAt(0) ?? 0), 0x01000193);
  return (sum >>> 0).toString(36);
}

type OnProgress = NonNullable<DownloadOptions['onProgress']>;
const downloads = new Map<string, { readonly whole: Promise<string>; readonly listeners: Set<OnProgress> }>();

/** How stored files are found, and what is done with a new one, which may change its address. */
interface Keeping {
  readonly find: (path: string) => Promise<string | null>;
  readonly settle: (path: string, address: string) => Promise<string>;
}
const plain: Keeping = { find: (path) => files.addressOf(path), settle: async (_path, address) => address };

/** Starts a download, or joins the one that is already under way for this file. */
function download(
  address: string,
  path: string,
  { resume, onProgress }: DownloadOptions = {},
  { settle } = plain,
): Promise<string> {
  let running = downloads.get(path);
  if (!running) {
    const listeners = new Set<OnProgress>();
    const tell: OnProgress = (...progress) => listeners.forEach((hear) => hear(...progress));
    const whole = files
      .download(address, path, { resume, onProgress: tell })
      .then((stored) => settle(path, stored))
      .finally(() => downloads.delete(path));
    running = { whole, listeners };
    downloads.set(path, running);
  }
  if (onProgress) running.listeners.add(onProgress);
  return running.whole;
}

/** Whether the file was picked or recorded on this device, so that there is nothing to download. */
export const isLocal = (address: string) => /^(file|blob|data|content):/i.test(address);

function shelf(folder: string, localName: (name: string) => string, keeping = plain) {
  const pathOf = (name: string) => `${folder}/${mark(name)}${localName(name)}`;
  const check = (name: string) => keeping.find(pathOf(name));
  const add = (address: string, name: string) => download(address, pathOf(name), {}, keeping);
  return {
    pathOf,
    check,
    add,
    /**
     * The file's address on the device, where it is kept after the first download. Null when it can't be downloaded.
     */
    async get(address: string, name: string): Promise<string | null> {
      if (isLocal(address)) return address;
      try {
        return (await check(name)) ?? (await add(address, name));
      } catch (error) {
        logFailure('file', error);
        return null;
      }
    },
    remove: (path: string) => files.remove(path).catch(() => {}),
  };
}

const sounds = shelf('cache/sounds', dashed, { find: findSound, settle: addEnding });
const books = shelf(DOCUMENTS, bare);
const documents = shelf(DOCUMENTS, withExtension);
const videos = shelf(VIDEOS, withExtension);

export const { check: checkSound, add: addSound, get: getSound, remove: removeSound } = sounds;
export const { check: checkBook, add: addBook, get: getBook, remove: removeBook } = books;
export const { check: checkFile, add: addFile, get: getFile, remove: removeFile } = documents;

/**
 * Downloads a book or document for the reader, and keeps it. It is stored by its address, since the keys of lesson
 * previews are the same for all lessons of a kind.
 */
export const getReading = async (address: string): Promise<string | null> =>
  /^https?:/i.test(address) ? getBook(address, hash(address)) : address;

/** Deletes a stored copy that can't be opened, so that it is downloaded again. Other files stay. */
export async function forgetReading(address: string) {
  const kept = await files.addressOf(`${DOCUMENTS}/${address.split('/').pop()}`);
  // In the browser, stored copies have `blob:` addresses.
  if (kept === address || address.startsWith('blob:')) await files.remove(address);
}

/** An address that a viewer can open. Downloads a remote file first; null when that fails. */
export async function validateFilePath(path: unknown, name: unknown) {
  return checkUrl(path) && !validFile(path) ? getFile(path, String(name)) : String(path ?? '');
}

/** Stores a recording under the name by which `getSound` finds it, so that it is not downloaded. */
export async function keepSound(recording: string, name: string) {
  const path = sounds.pathOf(name);
  return addEnding(path, await files.copy(recording, path));
}

/** Downloads a video and goes on where an earlier try broke off. Gives its path, or null when it broke off again. */
export async function taskDownload(
  address: string,
  name: string,
  onProgress?: OnProgress,
  onDone?: (path: string) => void,
): Promise<string | null> {
  try {
    let path = await videos.check(name);
    if (path) onProgress?.(100, 100);
    else path = await download(address, videos.pathOf(name), { resume: true, onProgress });
    onDone?.(path);
    return path;
  } catch (error) {
    logFailure('video', error);
    return null;
  }
}

export async function checkVideoExist(name: string, found: (path: string) => void) {
  const path = await videos.check(name);
  if (path) found(path);
}

/** All stored videos, with their names in the folder and their paths. */
export async function listVideos(): Promise<readonly { readonly name: string; readonly path: string }[]> {
  const names = await files.list(VIDEOS);
  const paths = await Promise.all(names.map((name) => files.addressOf(`${VIDEOS}/${name}`)));
  return names.flatMap((name, index) => {
    const path = paths[index];
    return path ? [{ name, path }] : [];
  });
}

/** Fails when the file could not be deleted. */
export const removeVideo = (path: string) => files.remove(path);

/** Folders in which a phone's pickers and recorders leave copies. */
const PICKED = ['ImagePicker', 'ImageManipulator', 'DocumentPicker', 'Audio', 'ExpoAudio'];

/**
 * Deletes all files that a person opened, recorded or picked on this device. Videos stay, since they are large and not
 * private.
 */
export async function clearFiles() {
  for (const [path, { whole }] of downloads) {
    // A download that is still under way would be stored after the others are deleted.
    if (!path.startsWith(VIDEOS)) void whole.then((stored) => files.remove(stored)).catch(() => {});
  }
  for (const place of ['cache/sounds', DOCUMENTS, ...PICKED.map((name) => `cache/${name}`)]) await files.remove(place);
}
