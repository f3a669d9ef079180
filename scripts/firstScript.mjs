import { readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';

/** So many kilobytes of script may travel before the first tab shows: on a slow line they take 8 seconds. */
export const MOST_SCRIPT = 400;

/** The kilobytes of script that the built page comes with. */
export async function firstScript(folder) {
  const page = await readFile(join(folder, 'index.html'), 'utf8');
  const scripts = [...page.matchAll(/<script src="([^"]+)"/g)].map(([, address]) => join(folder, `${address}.br`));
  const sizes = await Promise.all(scripts.map(async (file) => (await stat(file)).size));
  return sizes.reduce((sum, size) => sum + size, 0) / 1024;
}
