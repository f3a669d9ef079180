import { statSync } from 'node:fs';
import { join, normalize } from 'node:path';

/** The sample school's own files, and what the app brings along: the cloud has those too. */
const roots = [join('local-cloud', 'school', 'files'), join('app', 'modules', 'pictures'), join('app', 'modules')];

export function shippedFile(name: string): { readonly file: string; readonly size: number } | null {
  for (const root of roots) {
    const file = join(__dirname, '..', root, normalize(`/${name}`));
    const found = statSync(file, { throwIfNoEntry: false });
    if (found?.isFile()) return { file, size: found.size };
  }
  return null;
}
