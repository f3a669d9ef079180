import { readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';

/** The kilobytes of script that may be sent until the first tab is shown. On a slow connection they take 8 seconds. */
export const MOST_SCRIPT = 400;

/** The kilobytes of compressed script that a built page loads at first. */
export async function firstScript(folder) {
  const page = await readFile(join(folder, 'index.html'), 'utf8');
  const scripts = [...page.matchAll(/<script src="([^"]+)"/g)].map(([, address]) => join(folder, `${address}.br`));
  const sizes = await Promise.all(scripts.map(async (file) => (await stat(file)).size));
  return sizes.reduce((sum, size) => sum + size, 0) / 1024;
}
