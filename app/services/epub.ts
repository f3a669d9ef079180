import { strFromU8, unzipSync } from 'fflate';
import { toBase64 } from '@/platform/files/base64';
import { decodeAddress } from '@/foundation/commonUtils/texts';
import { decodeEntities, partsOf } from '@/foundation/html/markup';
import { attributesOf } from '@/foundation/html/richBlocks';

export interface Book {
  readonly title: string;
  /** The paths of its chapters within the book, in the order of reading. */
  readonly sections: readonly string[];
  /** A chapter or a style sheet; empty when it is missing. */
  readText(path: string): string;
  /** A picture or a font as a `data:` address; empty when it is missing. */
  readFile(path: string): string;
}

const MEGABYTE = 2 ** 20;
/**
 * Guards against archives made to fill the memory. In a real book texts shrink to a fifth, and pictures hardly at all.
 */
const LARGEST = { text: 8 * MEGABYTE, file: 40 * MEGABYTE, book: 100 * MEGABYTE, growth: 10 };

/** The attributes of each tag with this name, which may have a prefix such as `opf:`. */
const tagsOf = (xml: string, name: string) =>
  Array.from(partsOf(xml)).flatMap((part) =>
    typeof part !== 'string' && !part.closes && part.name.replace(/^\w+:/, '') === name
      ? [attributesOf(part.attributes)]
      : [],
  );

/** Resolves an address in a file of the archive to a path. */
function pathFrom(file: string, address = ''): string {
  const path = file.split('/').slice(0, -1);
  for (const step of decodeAddress(decodeEntities(address).replace(/#.*/, '')).split('/')) {
    if (step === '..') path.pop();
    else if (step !== '.') path.push(step);
  }
  return path.join('/');
}

/** Opens an EPUB. Its files are unpacked one by one, as they are read. Fails for anything else. */
export function openBook(archive: Uint8Array): Book {
  let unpacked = 0;
  unzipSync(archive, {
    filter({ originalSize }) {
      unpacked += originalSize;
      return false;
    },
  });
  if (unpacked > Math.max(LARGEST.book, LARGEST.growth * archive.length)) throw new Error('This book is too large.');

  const bytesOf = (path: string, largest: number) =>
    unzipSync(archive, { filter: ({ name, originalSize }) => name === path && originalSize <= largest })[path];
  const readText = (path: string) => strFromU8(bytesOf(path, LARGEST.text) ?? new Uint8Array());

  const [root] = tagsOf(readText('META-INF/container.xml'), 'rootfile');
  const index = root?.['full-path'] ?? '';
  const contents = readText(index);
  const items = tagsOf(contents, 'item').map(({ id, href, 'media-type': type }) => ({
    id,
    path: pathFrom(index, href),
    type,
  }));
  const sections = tagsOf(contents, 'itemref').flatMap(({ idref }) => items.find(({ id }) => id === idref)?.path ?? []);
  if (!sections.length) throw new Error('This is no book.');
  const [, title = ''] = /<(?:\w+:)?title[^>]*>([^<]*)/i.exec(contents) ?? [];

  return {
    title: decodeEntities(title).trim(),
    sections,
    readText,
    readFile(path) {
      const bytes = bytesOf(path, LARGEST.file);
      const type = items.find((item) => item.path === path)?.type ?? 'application/octet-stream';
      return bytes ? `data:${type};base64,${toBase64(bytes)}` : '';
    },
  };
}
