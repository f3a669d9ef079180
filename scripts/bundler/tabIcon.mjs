import { Buffer } from 'node:buffer';
import { readFile, writeFile } from 'node:fs/promises';

const HEAD = 6;
const ENTRY = 16;
const SIZE = 32;

/**
 * Expo writes the icon of the browser's tab in three sizes. Browsers load it together with the first page, so only the
 * one that they show stays.
 */
export async function shrinkTabIcon(file) {
  const icon = await readFile(file);
  for (let at = HEAD; at < HEAD + icon.readUInt16LE(4) * ENTRY; at += ENTRY) {
    if (icon[at] !== SIZE) continue;
    const [length, start] = [icon.readUInt32LE(at + 8), icon.readUInt32LE(at + 12)];
    const small = Buffer.concat([
      icon.subarray(0, HEAD),
      icon.subarray(at, at + ENTRY),
      icon.subarray(start, start + length),
    ]);
    small.writeUInt16LE(1, 4);
    small.writeUInt32LE(HEAD + ENTRY, HEAD + 12);
    return writeFile(file, small);
  }
}
