import { type DownloadOptions, files } from '@/platform/files';
import { removeSpace, removeSpecialStr, removeSpecialStrAdd_, splitExtension } from '@/foundation/commonUtils/texts';
import { checkUrl, validFile } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';

const DOCUMENTS = 'documents/KestavinSchool';
const VIDEOS = 'documents/videos';

/** Files of an older app are still found by these names, so they stay as they are, however odd. */
const dashed = (name: string) => removeSpecialStrAdd_(removeSpace(name));
const bare = (name: string) => removeSpecialStr(removeSpace(name));
const withExtension = (name: string) => dashed(name) + splitExtension(name);

/** The rules above leave nothing of a Khmer name, and every book would be the same file. */
const mark = (name: string) => (/\P{ASCII}/u.test(name) ? hash(name) : '');

/** A short name for a file that has none of its own. */
export function hash(text: string): string {
  let sum = 0x811c9dc5;
  for (const letter of text) sum = Math.imul(sum ^ (letter.codePointAt(0) ?? 0), 0x01000193);
  return (sum >>> 0).toString(36);
}

type OnProgress = NonNullable<DownloadOptions['onProgress']>;
const downloads = new Map<string, { readonly whole: Promise<string>; readonly listeners: Set<OnProgress> }>();

/** Whoever asks for a file that is on its way waits for the same download. */
function download(address: string, path: string, { resume, onProgress }: DownloadOptions = {}): Promise<string> {
  let running = downloads.get(path);
  if (!running) {
    const listeners = new Set<OnProgress>();
    const tell: OnProgress = (...progress) => listeners.forEach((hear) => hear(...progress));
    const whole = files.download(address, path, { resume, onProgress: tell }).finally(() => downloads.delete(path));
    running = { whole, listeners };
    downloads.set(path, running);
  }
  if (onProgress) running.listeners.add(onProgress);
  return running.whole;
}

/** Already on the device: what was picked or recorded here. */
const isLocal = (address: string) => /^(file|blob|data|content):/i.test(address);

function shelf(folder: string, localName: (name: string) => string) {
  const pathOf = (name: string) => `${folder}/${mark(name)}${localName(name)}`;
  const check = (name: string) => files.addressOf(pathOf(name));
  const add = (address: string, name: string) => download(address, pathOf(name));
  return {
    pathOf,
    check,
    add,
    /** The file's address on the device, where it is kept from the first time on. Nothing when it can't be had. */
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

const sounds = shelf('cache/sounds', dashed);
const books = shelf(DOCUMENTS, bare);
const documents = shelf(DOCUMENTS, withExtension);
const videos = shelf(VIDEOS, withExtension);

export const { check: checkSound, add: addSound, get: getSound, remove: removeSound } = sounds;
export const { check: checkBook, add: addBook, get: getBook, remove: removeBook } = books;
export const { check: checkFile, add: addFile, get: getFile, remove: removeFile } = documents;

/**
 * A book or a document to be read in the app, kept from the first time on. Its address names it: what a lesson's preview
 * gives as a key is the same for all lessons of a kind.
 */
export const getReading = async (address: string): Promise<string | null> =>
  /^https?:/i.test(address) ? getBook(address, hash(address)) : address;

/** Forgets a kept copy that can't be opened: it would never be fetched again. All other files stay. */
export async function forgetReading(address: string) {
  const kept = await files.addressOf(`${DOCUMENTS}/${address.split('/').pop()}`);
  // In a browser, only files that the app keeps have such an address.
  if (kept === address || address.startsWith('blob:')) await files.remove(address);
}

/** What a viewer can open: a remote file is kept on the device first. Nothing when it can't be had. */
export async function validateFilePath(path: unknown, name: unknown) {
  return checkUrl(path) && !validFile(path) ? getFile(path, String(name)) : String(path ?? '');
}

/** Keeps a recording where `getSound` finds it under its name, so that it is never downloaded here. */
export const keepSound = (recording: string, name: string) => files.copy(recording, sounds.pathOf(name));

/** Fetches a video, going on where an earlier try was cut off. Gives its path, or nothing when it was cut off again. */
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

/** Every file in the videos' folder: its name there and its path. */
export async function listVideos(): Promise<readonly { readonly name: string; readonly path: string }[]> {
  const names = await files.list(VIDEOS);
  const paths = await Promise.all(names.map((name) => files.addressOf(`${VIDEOS}/${name}`)));
  return names.flatMap((name, index) => {
    const path = paths[index];
    return path ? [{ name, path }] : [];
  });
}

/** Fails when the video is still there. */
export const removeVideo = (path: string) => files.remove(path);

/** Where a phone's own pickers leave their copies. */
const PICKED = ['cache/ImagePicker', 'cache/ImageManipulator', 'cache/DocumentPicker'];

/** Removes all that somebody opened, recorded or picked here. Videos may stay: they are large, and no secret. */
export async function clearFiles() {
  for (const [path, { whole }] of downloads) {
    // What is still on its way would come after the others have gone.
    if (!path.startsWith(VIDEOS)) void whole.then(() => files.remove(path)).catch(() => {});
  }
  const recordings = (await files.list('cache')).filter((name) => name.startsWith('recording-'));
  const places = ['cache/sounds', DOCUMENTS, ...PICKED, ...recordings.map((name) => `cache/${name}`)];
  for (const place of places) await files.remove(place);
}
