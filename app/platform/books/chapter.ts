import type { BookReaderProps } from './types';

export type Shelf = Pick<BookReaderProps, 'readText' | 'readFile'>;

/** Elements that act without a script, or fetch something by themselves. */
const ACTING = 'script, link, meta, base, iframe, frame, object, embed, source, audio, video, set, animate';
const XLINK = 'http://www.w3.org/1999/xlink';

/** Resolves an address in a file of the book to a place within the book. Null for one that leads out of it. */
export function follow(address: string, from: string): { path: string; id: string } | null {
  try {
    const { protocol, pathname, hash } = new URL(
      address.trim(),
      `book:///${from.split('/').map(encodeURIComponent).join('/')}`,
    );
    if (protocol !== 'book:') return null;
    return { path: decodeURIComponent(pathname.slice(1)), id: decodeURIComponent(hash.slice(1)) };
  } catch {
    return null;
  }
}

/**
 * Many books are not valid XHTML. When they are read as HTML, `<a/>` would not be closed and would swallow what
 * follows.
 */
function parse(text: string): Document {
  const parser = new DOMParser();
  const strict = parser.parseFromString(text, 'application/xhtml+xml');
  if (!strict.querySelector('parsererror')) return strict;
  return parser.parseFromString(text.replace(/<(?!br\b)([a-z][\w:-]*)(\s[^<>]*)?\/>/gi, '<$1$2></$1>'), 'text/html');
}

/**
 * Many books ask for a new page before each chapter. Browsers know pages only in print, and would drop the reader's own
 * break there. The reader's pages are columns. A line that must not wrap would be printed over the next page.
 */
const forColumns = (css: string) =>
  css
    .replace(
      /(^|[^\w-])(?:page-)?break-(before|after)(\s*:\s*)(?:always|page|left|right|recto|verso)\b/gi,
      '$1break-$2$3column',
    )
    .replace(/(white-space\s*:\s*)nowrap\b/gi, '$1normal')
    .replace(/(white-space\s*:\s*)pre\b(?!-)/gi, '$1pre-wrap');

/** A style sheet with its pictures and fonts put into it. */
async function withFiles(css: string, from: string, { readFile }: Shelf): Promise<string> {
  const parts = forColumns(css)
    .split(/url\(([^()]*)\)/i)
    .map(async (part, index) => {
      if (index % 2 === 0) return part;
      const target = follow(part.replace(/["']/g, ''), from);
      return `url("${target ? await readFile(target.path) : ''}")`;
    });
  return (await Promise.all(parts)).join('');
}

const hrefOf = (element: Element) => element.getAttribute('href') ?? element.getAttributeNS(XLINK, 'href') ?? '';

function dropHref(element: Element) {
  element.removeAttribute('href');
  element.removeAttributeNS(XLINK, 'href');
}

/** The size of a page with a fixed layout, such as one of a picture book. */
function sizeOf(chapter: Document) {
  const told = chapter.querySelector('meta[name="viewport"]')?.getAttribute('content') ?? '';
  const [width, height] = ['width', 'height'].map((side) =>
    Number(new RegExp(`${side}\\s*=\\s*(\\d+)`).exec(told)?.[1]),
  );
  return width && height ? { width, height } : undefined;
}

export interface Chapter {
  readonly content: Element;
  readonly size?: { readonly width: number; readonly height: number };
}

/** A chapter with its styles and pictures put into it, and without anything that could run or fetch. */
export async function readChapter(path: string, shelf: Shelf): Promise<Chapter> {
  const chapter = parse(await shelf.readText(path));
  const all = (selector: string) => Array.from(chapter.querySelectorAll(selector));

  async function fillStyle(element: Element) {
    const isOwn = element.localName === 'style';
    const sheet = isOwn ? path : follow(hrefOf(element), path)?.path;
    if (!sheet) return;
    const style = chapter.createElement('style');
    style.textContent = await withFiles(
      (isOwn ? element.textContent : await shelf.readText(sheet)) ?? '',
      sheet,
      shelf,
    );
    element.replaceWith(style);
  }

  const files = new Map<string, Promise<string>>();
  async function fillPicture(element: Element) {
    const address = element.getAttribute('src') ?? hrefOf(element);
    const file = address && follow(address, path)?.path;
    if (file && !files.has(file)) files.set(file, shelf.readFile(file));
    const content = file && (await files.get(file));
    for (const name of ['src', 'srcset']) element.removeAttribute(name);
    dropHref(element);
    if (content) element.setAttribute(element.localName === 'img' ? 'src' : 'href', content);
  }

  await Promise.all([
    ...all('style, link[rel="stylesheet" i]').map(fillStyle),
    ...all('img:not([src^="data:"]), image').map(fillPicture),
  ]);

  const size = sizeOf(chapter);
  // With the keyboard a link that has an address could be followed, which would replace the text.
  for (const link of all('a, area')) {
    const href = hrefOf(link);
    dropHref(link);
    if (href) link.setAttribute('data-href', href);
  }
  for (const element of all('[style]')) element.setAttribute('style', forColumns(element.getAttribute('style') ?? ''));
  for (const element of all('*')) {
    for (const { name } of Array.from(element.attributes)) if (/^on/i.test(name)) element.removeAttribute(name);
  }
  const texts = chapter.createTreeWalker(chapter, NodeFilter.SHOW_TEXT);
  for (let text = texts.nextNode(); text; text = texts.nextNode()) {
    if (/[\u1780-\u17ff]/.test(text.textContent ?? '')) text.parentElement?.classList.add('khmer');
  }
  // Places in the book count the elements, so an empty one must stay for each.
  for (const element of all(ACTING)) element.replaceWith(chapter.createElement('template'));
  return { content: chapter.documentElement, size };
}
