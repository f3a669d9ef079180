import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';

const compress = promisify(brotliCompress);

export async function filesIn(folder) {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true });
  return entries.filter((entry) => entry.isFile()).map((entry) => join(entry.parentPath, entry.name));
}

/** Writes a compressed copy beside each text file, which the server sends in its place. */
export async function compressTexts(folder) {
  const texts = (await filesIn(folder)).filter((file) => /\.(js|html|svg|ico|wasm)$/.test(file));
  await Promise.all(texts.map(async (file) => writeFile(`${file}.br`, await compress(await readFile(file)))));
}
