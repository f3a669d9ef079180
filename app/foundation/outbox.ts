import type { PickedFile } from '@/platform/pickers';
import type { Act, AttachedFile, Keyed, KeptFile, Listed, Picked, SendResult, SentFile } from './records';
import { createId } from './refs/cloudRefs';

export const SENT: SendResult = { sent: true, failedFiles: [] };
export const WAITING: SendResult = { sent: false, failedFiles: [], isWaiting: true };
/** Nothing was sent, since the school has the same already or something newer replaces it. */
export const NOTHING_NEW: SendResult = { sent: false, failedFiles: [], unchanged: true };

export const nameOf = (file: Picked) => ('filename' in file ? file.filename : file.name);

/** The device keeps a copy of each file by its key. */
export const withKey = <File extends Picked>(file: File): KeptFile<File> =>
  'key' in file ? (file as KeptFile<File>) : { ...file, key: createId() };

/** It goes out by itself. */
export const isUnsent = ({ state }: Act) => state === 'going' || state === 'waiting';

/** The school may have it, although this device got no answer: another tab may have sent it, too. */
export const mayHaveArrived = ({ isTried, state }: Act) => !!isTried || state === 'sent';

export const hasArrived = ({ downloadUrl }: SentFile) => !!downloadUrl;

/** What a change takes out makes room for its own files. If the school refuses all of these, it stays. */
export const takenOut = <File>(act: Act<{ readonly removed: readonly File[] }>): readonly File[] =>
  act.areFilesRefused ? [] : act.what.removed;

/** An uploaded file as it is stored in an answer or a submission. */
export function attachedFile({
  key,
  storedAs,
  downloadUrl = '',
  name,
  type,
  size,
}: SentFile<PickedFile>): AttachedFile {
  const fileType = type || 'application/octet-stream';
  const kind = fileType.replace(/\/[^/]*$/, '');
  return { filename: storedAs, downloadUrl, fileSize: Number(size ?? 0), fileType, type: kind, name, key };
}

/** The result of something that was refused in part or as a whole. */
export const resultOf = ({ files, isRest = false }: Act): SendResult => ({
  sent: isRest,
  failedFiles: files.filter((file) => !hasArrived(file)).map(nameOf),
});

/** Things on their way to the school, as entries for the page's list. Those that the list already has are left out. */
export function entriesOf<Done extends Act, Entry extends Keyed>(
  acts: readonly Done[],
  entryOf: (act: Done) => Entry,
  list: readonly Keyed[],
): readonly Listed<Entry>[] {
  const known = new Set(list.map(({ key }) => key));
  return acts
    .filter(({ state }) => state !== 'refused')
    .map((act) => ({ ...entryOf(act), notSentYet: act.state === 'waiting' }))
    .filter(({ key }) => !known.has(key));
}

/**
 * For callers that only ask whether it was sent. Nothing is told of what still waits, or of a person who has signed out
 * meanwhile.
 */
export function tellEnd({ sent, isWaiting, unchanged }: SendResult, done?: (isSent: boolean) => void) {
  if (!isWaiting && !unchanged) done?.(sent);
}
