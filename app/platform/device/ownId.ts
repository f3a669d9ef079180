import { newId } from '../cloud/newId';
import type { Storage } from '../storage/types';

const KEY = 'DEVICE_ID';

/** An id for a device whose system gives none. */
export async function ownId(storage: Storage): Promise<string> {
  const known = await storage.get(KEY);
  if (known) return known;
  // Part of a mail address, where capitals don't count.
  const id = newId().toLowerCase();
  await storage.set(KEY, id);
  return id;
}
