/** A link as it is written in the book, and the number of its chapter. */
export interface Link {
  readonly href: string;
  readonly chapter: number;
}

/** A link in view, and where its first line stands. */
export interface SeenLink extends Link {
  readonly key: string;
  readonly name: string;
  readonly place: Readonly<Record<'left' | 'top' | 'width' | 'height', number>>;
}

/** Some links are only a picture, and some of those have no name. */
const nameOf = (link: Element, href: string) =>
  [link.textContent, link.querySelector('img')?.alt].find((name) => name?.trim()) ?? href;

/** The links of a chapter that are within these bounds. */
export function linksWithin({ width, height }: DOMRect, root: ParentNode, chapter: number): readonly SeenLink[] {
  const isSeen = ({ left, right, top, bottom }: DOMRect) =>
    right > 1 && bottom > 1 && left < width - 1 && top < height - 1;
  return Array.from(root.querySelectorAll('[data-href]')).flatMap((link, at) => {
    const line = Array.from(link.getClientRects()).find(isSeen);
    if (!line) return [];
    const href = link.getAttribute('data-href') ?? '';
    const place = { left: line.left, top: line.top, width: line.width, height: line.height };
    return [{ key: `${chapter} ${at}`, href, chapter, name: nameOf(link, href), place }];
  });
}
