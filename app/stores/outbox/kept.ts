import { logFailure } from '@/foundation/log';
import { hasArrived, nameOf } from '@/foundation/outbox';
import type { Act, KeptDraft, KeptFile } from '@/foundation/records';
import { lastSegment } from '@/foundation/storedNames';
import { fromText, toText } from '@/platform/cloud/text';
import { files } from '@/platform/files';
import { storage } from '@/platform/storage';

// Stores acts on the device until the school has them, and what is still being written. Each has a record of its own, so
// that two tabs never overwrite each other's. Their files are not in the cache folder, which the system may empty.

const RECORDS = 'UNSENT/';
const FILES = 'documents/unsent';

/** Names come from other apps, and some of their signs are not good for a path. */
const pathOf = (file: KeptFile) => `${FILES}/${file.key}/${lastSegment(nameOf(file)).replace(/[:*?"<>|%#]/g, '_')}`;

const isRecord = (key: string) => key.startsWith(RECORDS);

/** What is still being written has such an id. */
export const DRAFT = 'draft ';
export const isDraft = ({ id }: Act) => id.startsWith(DRAFT);

/** Whether a change in the device's storage is one of this record. */
export const isRecordOf = (id: string, key: string | null) => key === RECORDS + id;

/** Whether another tab has changed the record of an act. What it only writes is its own matter. */
export const isRecordOfAct = (key: string | null) => !!key && isRecord(key) && !key.startsWith(RECORDS + DRAFT);

export const keepRecord = (act: Omit<Act, 'files' | 'what'> & KeptDraft) => storage.set(RECORDS + act.id, toText(act));

/** If a file can't be copied, for example on a full device, its original is there at least until the app is closed. */
export async function keepFile<File extends KeptFile>(file: File): Promise<File> {
  const path = pathOf(file);
  try {
    return { ...file, uri: (await files.addressOf(path)) ?? (await files.copy(file.uri, path)) };
  } catch (error) {
    logFailure('unsent file', error);
    return file;
  }
}

export async function dropKept(ids: readonly string[], unusedFiles: readonly KeptFile[]) {
  await storage.remove(...ids.map((id) => RECORDS + id));
  for (const { key } of unusedFiles) await files.remove(`${FILES}/${key}`);
}

const recordKeys = async () => (await storage.keys()).filter(isRecord);

/** Null when the act has arrived or was given up. */
export async function readRecord(id: string): Promise<Act | null> {
  const act = fromText((await storage.get(RECORDS + id)) ?? 'null') as Act | null;
  if (!act) return null;
  // The address of a file may change with each start of the app.
  const found = act.files.map(async (file) => ({ ...file, uri: (await files.addressOf(pathOf(file))) ?? file.uri }));
  return { ...act, files: await Promise.all(found), state: act.state === 'refused' ? 'refused' : 'waiting' };
}

export async function readKept(): Promise<readonly Act[]> {
  const ids = (await recordKeys()).map((key) => key.slice(RECORDS.length));
  const acts = await Promise.all(ids.map((id) => readRecord(id).catch((error) => logFailure('unsent', error))));
  return acts.flatMap((act) => act ?? []);
}

/** Whether the device would still have these acts after a restart, and all files, also those of drafts. */
export async function areKept(acts: readonly Act[]): Promise<boolean> {
  const kept = await readKept();
  const unsent = kept.flatMap((record) => record.files.filter((file) => !hasArrived(file)));
  const addresses = await Promise.all(unsent.map((file) => files.addressOf(pathOf(file))));
  return acts.every((act) => act.state === 'sent' || kept.some(({ id }) => id === act.id)) && !addresses.includes(null);
}

export async function dropAllKept() {
  await storage.remove(...(await recordKeys()));
  await files.remove(FILES);
}
