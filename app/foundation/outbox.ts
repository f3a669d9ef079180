import type { Act, Keyed, Listed, Picked, SendResult, SentFile } from './records';

export const SENT: SendResult = { sent: true, failedFiles: [] };
export const WAITING: SendResult = { sent: false, failedFiles: [], isWaiting: true };
/** The school has the same already, or something newer takes its place. */
export const NOTHING_NEW: SendResult = { sent: false, failedFiles: [], unchanged: true };

export const nameOf = (file: Picked) => ('filename' in file ? file.filename : file.name);

export const hasArrived = ({ downloadUrl }: SentFile) => !!downloadUrl;

/** How the sending ended of what is back where it was written. */
export const resultOf = ({ files, isRest = false }: Act): SendResult => ({
  sent: isRest,
  failedFiles: files.filter((file) => !hasArrived(file)).map(nameOf),
});

/** What is on its way, as entries of the page's list, which may hold them already. */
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

/** For callers that only want to hear of an end: what waits, or belongs to who signed out meanwhile, has none. */
export function tellEnd({ sent, isWaiting, unchanged }: SendResult, done?: (isSent: boolean) => void) {
  if (!isWaiting && !unchanged) done?.(sent);
}
