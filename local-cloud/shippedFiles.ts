import { statSync } from 'node:fs';
import { join, normalize } from 'node:path';

/** Files of the sample school, and pictures of the app, which the cloud stores as well. */
const roots = [join('local-cloud', 'school', 'files'), join('app', 'modules', 'pictures'), join('app', 'modules')];

export function shippedFile(name: string): { readonly file: string; readonly size: number } | null {
  for (const root of roots) {
    const file = join(__dirname, '..', root, normalize(`/${name}`));
    const found = statSync(file, { throwIfNoEntry: false });
    if (found?.isFile()) return { file, size: found.size };
  }
  return null;
}
