import { strFromU8, unzipSync } from 'fflate';
import { toBase64 } from '@/platform/files/base64';
import { attributesOf } from '@/foundation/html/richBlocks';
import { partsOf } from '@/foundation/html/markup';

export interface Book {
  readonly title: string;
  /** In the order of reading, as HTML that holds its pictures. */
  readonly chapters: readonly string[];
}

type Attributes = ReturnType<typeof attributesOf>;

/** The attributes of each tag of this name. Some writers put a prefix before it. */
const tagsOf = (xml: string, name: string): readonly Attributes[] =>
  Array.from(partsOf(xml)).flatMap((part) =>
    typeof part !== 'string' && !part.closes && part.name.replace(/^\w+:/, '') === name
      ? [attributesOf(part.attributes)]
      : [],
  );

/** The path that a file of the archive means by an address in it. */
function pathFrom(file: string, address = ''): string {
  const path = file.split('/').slice(0, -1);
  for (const step of decodeURIComponent(address.replace(/#.*/, '')).split('/')) {
    if (step === '..') path.pop();
    else if (step !== '.') path.push(step);
  }
  return path.join('/');
}

/** Opens an EPUB. */
export function readBook(archive: Uint8Array): Book {
  const files = unzipSync(archive);
  const textOf = (path: string) => strFromU8(files[path] ?? new Uint8Array());
  const [root] = tagsOf(textOf('META-INF/container.xml'), 'rootfile');
  const index = root?.['full-path'] ?? '';
  const contents = textOf(index);
  const items = tagsOf(contents, 'item').map(({ id, href, 'media-type': type }) => ({
    id,
    path: pathFrom(index, href),
    type,
  }));

  function pictureOf(path: string): string {
    const picture = files[path];
    const type = items.find((item) => item.path === path)?.type ?? 'image/jpeg';
    return picture ? `data:${type};base64,${toBase64(picture)}` : '';
  }
  const chapterAt = (path: string) =>
    textOf(path)
      // Covers are often drawings that hold nothing but a picture.
      .replace(/<image\b([^>]*?)\s(?:xlink:)?href=/gi, '<img$1 src=')
      .replace(
        /(<img\b[^>]*?\ssrc=)(["'])(.*?)\2/gi,
        (_tag, start: string, _quote, address: string) => `${start}"${pictureOf(pathFrom(path, address))}"`,
      );

  const chapters = tagsOf(contents, 'itemref').flatMap(({ idref }) => items.find(({ id }) => id === idref) ?? []);
  if (!chapters.length) throw new Error('This is no book.');
  const [, title = ''] = /<(?:\w+:)?title[^>]*>([^<]*)/i.exec(contents) ?? [];
  return { title, chapters: chapters.map(({ path }) => chapterAt(path)) };
}
