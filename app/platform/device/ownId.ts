import { newId } from '../cloud/newId';
import type { Storage } from '../storage/types';

const KEY = 'DEVICE_ID';

/** Makes an id for a device whose system gives none, and keeps it. */
export async function ownId(storage: Storage): Promise<string> {
  const known = await storage.get(KEY);
  if (known) return known;
  // The id becomes part of a mail address, in which capitals don't count.
  const id = newId().toLowerCase();
  await storage.set(KEY, id);
  return id;
}
