import { validateFilePath } from '@/services/fileCache';
import { logFailure } from '@/foundation/log';
import type { Maybe } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { sharing } from '@/platform/sharing';
import { shareToFiles } from './share';

/** Stored addresses come from other people. One that begins like this could run code in the app's page. */
const isRefused = (address: string) => /^[\s\p{C}]*(?!https?:|file:)[a-z][a-z\d+.-]*:/iu.test(address);

/**
 * Where a stored file lies on this device. A remote one is kept from the first time on, under a name of its own. There is
 * no path when it can't be had.
 */
export async function findFile(address: Maybe<string>, keptAs: string): Promise<string | null> {
  if (!address || isRefused(address)) return null;
  return (await validateFilePath(address, keptAs).catch((error) => logFailure('file', error))) || null;
}

export const tellNoFile = () => alert(strings('fileUnavailable'), strings('checkConnection'));

/** The same, and the person is told when there is no path. */
export async function fetchFile(address: Maybe<string>, keptAs: string): Promise<string | null> {
  const path = await findFile(address, keptAs);
  if (!path) tellNoFile();
  return path;
}

/** Shows a file of this device in another app, or else offers it to all of them. */
export async function openLocalFile(path: string, name: string): Promise<void> {
  const isOpen = await sharing.openFile(path, name).catch((error) => logFailure('open file', error));
  if (!isOpen) await shareToFiles(path, name);
}

export async function openFile(address: Maybe<string>, keptAs: string, name = keptAs): Promise<void> {
  const path = await fetchFile(address, keptAs);
  if (path) await openLocalFile(path, name);
}
