import type { Storage } from '../storage/types';

const KEY = 'DEVICE_ID';

/** An id for a device whose system gives none. */
export async function ownId(storage: Storage): Promise<string> {
  const known = await storage.get(KEY);
  if (known) return known;
  const id = Array.from({ length: 20 }, () => Math.floor(Math.random() * 36).toString(36)).join('');
  await storage.set(KEY, id);
  return id;
}
