import { validateFilePath } from '@/services/fileCache';
import { logFailure } from '@/foundation/log';
import type { Maybe } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { sharing } from '@/platform/sharing';
import { shareToFiles } from '@/services/share';

/** Stored addresses come from other people. One with any other scheme could run code in the app's page. */
const isRefused = (address: string) => /^[\s\p{C}]*(?!https?:|file:)[a-z][a-z\d+.-]*:/iu.test(address);

/** The path of a file on this device. A remote one is downloaded and kept under `keptAs`. Null if that fails. */
export async function findFile(address: Maybe<string>, keptAs: string): Promise<string | null> {
  if (!address || isRefused(address)) return null;
  return (await validateFilePath(address, keptAs).catch((error) => logFailure('file', error))) || null;
}

export const tellNoFile = () => alert(strings('fileUnavailable'), strings('checkConnection'));

/** Like `findFile`, but tells the person if it fails. */
export async function fetchFile(address: Maybe<string>, keptAs: string): Promise<string | null> {
  const path = await findFile(address, keptAs);
  if (!path) tellNoFile();
  return path;
}

/** Opens a file of this device in another app. If none can show it, the person can share it. */
export async function openLocalFile(file: string | Promise<string | null>, name: string): Promise<void> {
  const isOpen = await sharing.openFile(file, name).catch((error) => logFailure('open file', error));
  const path = await file;
  if (!isOpen && path) await shareToFiles(path, name);
}

/** Fetches a file and opens it in another app. Call it during the touch, or browsers save the file instead. */
export const openFile = (address: Maybe<string>, keptAs: string, name = keptAs): Promise<void> =>
  openLocalFile(fetchFile(address, keptAs), name);
