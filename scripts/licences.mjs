/*
 * Groups the packages of the lock file by the exact text of their licence, so that a text which
 * many share is written once, below their names.
 */
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

const readLicence = async (folder) => {
  // A package without a folder or licence gives an empty result, which the caller skips.
  const name = (await readdir(folder).catch(() => [])).find((file) => /^licen[cs]e/i.test(file));
  return name && (await readFile(join(folder, name), 'utf8').catch(() => ''));
};

/** Writes the licences of all libraries into a file, since the built code leaves them out. */
export async function writeLicences(folder) {
  const { packages } = JSON.parse(await readFile('package-lock.json', 'utf8'));
  const names = new Map();
  for (const [place, { dev }] of Object.entries(packages)) {
    // The lock file lists the project itself under an empty path.
    const licence = place && !dev && (await readLicence(place));
    // The greedy pattern turns `node_modules/a/node_modules/b` into `b`, so names can repeat until
    // the `Set` below.
    if (licence) names.set(licence, [...(names.get(licence) ?? []), place.replace(/^.*node_modules\//, '')]);
  }
  const texts = [...names].map(([licence, of]) => `${[...new Set(of)].join(', ')}\n\n${licence.trim()}\n`);
  await writeFile(join(folder, 'licences.txt'), texts.join(`\n${'-'.repeat(80)}\n\n`));
}
