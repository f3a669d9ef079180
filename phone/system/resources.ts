import { readdirSync } from 'node:fs';
import { join, parse } from 'node:path';

export const pathOf = (uri: string) => decodeURIComponent(uri.replace('file://', ''));

/** The path of a file that is built into the app. On Android such files have no address, but a name. */
export function builtIn(app: string, uri: string) {
  if (uri.startsWith('file:')) return pathOf(uri);
  const folder = join(app, 'res');
  // Of a picture, the folder with the last name has the sharpest one.
  const all = readdirSync(folder, { recursive: true, encoding: 'utf8' }).sort();
  const found = all.findLast((file) => parse(file).name === uri);
  if (!found) throw new Error(`The app has no file “${uri}”`);
  return join(folder, found);
}
