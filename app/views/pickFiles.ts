import { logFailure } from '@/foundation/log';
import type { PickedAttachment } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { failedWith } from '@/platform/cloud';
import {
  type PhotoOptions,
  type PickedFile,
  pickDocument,
  pickDocuments,
  pickPhotos,
  pickVideo,
  takePhoto,
} from '@/platform/pickers';

/** Sharp enough for a screen, and quickly uploaded. */
const SENT_PHOTO = { quality: 0.5, maxWidth: 1920, maxHeight: 1080 };

/**
 * Browsers give all photos of a phone's camera the same name. A name that is taken gets a number, since files are told
 * apart by it.
 */
function ownName(name: string, taken: ReadonlySet<string>): string {
  let own = name;
  for (let count = 2; taken.has(own); count += 1) own = name.replace(/(\.[^.]*)?$/, `-${count}$1`);
  return own;
}

/** Prepares picked files for sending. */
export function attachmentsOf(
  type: 'application' | 'image' | 'video',
  files: readonly PickedFile[],
  beside: readonly PickedAttachment[] = [],
): readonly PickedAttachment[] {
  const taken = new Set(beside.map(({ filename }) => filename));
  return files.map(({ uri, name, size, type: fileType }) => {
    const filename = ownName(name, taken);
    taken.add(filename);
    return { uri, type, filename, fileType, fileSize: size };
  });
}

/** Empty if the person closed the picker, or was told why it did not open. */
const orNothing = (picking: Promise<readonly PickedFile[]>) =>
  picking.catch((error) => {
    logFailure('picker', error);
    const refused = failedWith('denied', error);
    alert(strings(refused ? 'cameraRefused' : 'wentWrong'));
    return [];
  });
const one = (picking: Promise<PickedFile | null>) => orNothing(picking.then((file) => (file ? [file] : [])));

export const choosePhotos = (options: PhotoOptions = SENT_PHOTO) => orNothing(pickPhotos(options));
export const photograph = (options: PhotoOptions = SENT_PHOTO) => one(takePhoto(options));
export const chooseVideo = () => one(pickVideo());
export const chooseDocument = () => one(pickDocument());
export const chooseDocuments = () => orNothing(pickDocuments());
