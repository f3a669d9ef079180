import { CHAPTER_STYLE, DRAWN_STYLE, EDGE, USUAL_STYLE } from './bookPage';
import { placeOf } from './cfi';
import type { Chapter } from './chapter';
import { type Link, linksWithin } from './links';
import type { Look, Place } from './types';

/** From this width on, two pages are shown side by side. */
const SPREAD = 900;

/** A letter or a picture, and its distance from the upper edge in parts of its own height. */
export interface Anchor {
  readonly range: Range;
  readonly part: number;
}

const isPicture = (node: Node) => /^(img|svg)$/i.test(node.nodeName);

/** The text of a book in its page: where things are in it, and which part of it is in view. */
export class Layout {
  private readonly document: Document;
  private readonly scroller: HTMLElement;
  private readonly text: HTMLElement;
  private readonly end: HTMLElement;
  private readonly chapters: HTMLElement[] = [];
  /** The sizes of pages with a fixed layout, such as those of picture books. */
  private readonly drawn = new Map<HTMLElement, NonNullable<Chapter['size']>>();
  isPaginated = true;
  private columns = 1;
  /** What was at the top when the reader last moved on. It is put back there whenever the book is laid out anew. */
  private top?: Anchor;

  constructor(page: Document) {
    this.document = page;
    this.scroller = page.querySelector('main')!;
    this.text = page.querySelector('article')!;
    this.end = page.querySelector('i')!;
  }

  get loaded() {
    return this.chapters.length;
  }

  /** The distance from one page to the next. */
  get step() {
    const { width, height } = this.scroller.getBoundingClientRect();
    return this.isPaginated ? width : height;
  }
  get position() {
    return this.isPaginated ? this.scroller.scrollLeft : this.scroller.scrollTop;
  }
  /** Where the text ends. */
  get extent() {
    if (!this.isPaginated) return this.text.scrollHeight;
    const last = this.chapters.at(-1);
    return last ? Math.max(1, Math.ceil((this.edges(last)[1] - 1) / this.step)) * this.step : this.step;
  }

  /** Follows the reader to another place. */
  moveTo(position: number) {
    if (Math.abs(position - this.position) > 2) this.top = undefined;
    this.scrollTo(position);
  }
  private scrollTo(position: number) {
    // After a change between pages and one long text, the other direction still stands where it was.
    this.scroller.scrollTo(this.isPaginated ? { left: position, top: 0 } : { left: 0, top: position });
  }

  /** What is at the top when the text is scrolled to this position. */
  topAt(position: number) {
    const now = this.position;
    this.scrollTo(position);
    const top = this.firstVisible();
    this.scrollTo(now);
    return top;
  }

  async append({ content, size }: Chapter) {
    const host = this.document.createElement('section');
    const root = host.attachShadow({ mode: 'open' });
    if (!size) this.addStyle(root, USUAL_STYLE);
    root.append(this.document.importNode(content, true));
    this.addStyle(root, size ? DRAWN_STYLE : CHAPTER_STYLE);
    const page = root.querySelector('html');
    if (size && page) this.drawn.set(page, size);
    // Browsers ignore `@font-face` within a shadow root.
    const styles = Array.from(root.querySelectorAll('style'), ({ textContent }) => textContent ?? '');
    const fonts = styles.flatMap((style) => style.match(/@font-face\s*{[^{}]*}/gi) ?? []).join('\n');
    if (fonts) this.addStyle(this.document.head, fonts);
    this.text.append(host);
    this.chapters.push(host);
    await Promise.all(Array.from(root.querySelectorAll('img'), (picture) => picture.decode().catch(() => {})));
  }

  /** Waits for the fonts, since they change the size of the text. They are only fetched once the text is laid out. */
  async measure() {
    this.fitDrawn();
    this.text.getBoundingClientRect();
    await this.document.fonts.ready;
    this.makeRoom();
  }

  private addStyle(place: Node, text: string) {
    const style = this.document.createElement('style');
    style.textContent = text;
    place.appendChild(style);
  }

  /** Lays the book out anew and keeps what is at the top in view, or brings something else there. */
  apply({ flow, fontSize, lineHeight, background, color }: Look, top = this.top) {
    this.top = top ?? this.firstVisible();
    this.isPaginated = flow === 'paginated';
    this.columns = this.scroller.getBoundingClientRect().width >= SPREAD ? 2 : 1;
    const values = {
      color,
      size: `${Math.max(1, fontSize)}px`,
      line: `${Math.max(1, lineHeight)}px`,
      columns: `${this.columns}`,
    };
    const { style } = this.document.documentElement;
    for (const [name, value] of Object.entries(values)) style.setProperty(`--${name}`, value);
    style.backgroundColor = background;
    this.document.body.className = flow;
    this.fitDrawn();
    this.makeRoom();
    if (this.top) this.show(this.top);
  }

  /** Scales pages with a fixed layout to the room that there is. */
  private fitDrawn() {
    const { width, height } = this.scroller.getBoundingClientRect();
    for (const [{ style }, size] of this.drawn) {
      const zoom = Math.min(width / this.columns / size.width, (height - 2 * EDGE) / size.height);
      Object.assign(style, { width: `${size.width}px`, height: `${size.height}px`, zoom });
    }
  }

  /** Without room behind it, an odd last page could not be scrolled to its place. */
  private makeRoom() {
    this.end.style.left = this.isPaginated ? `${this.extent - 1}px` : '0';
  }

  private show({ range, part }: Anchor) {
    const { left, top, height } = range.getBoundingClientRect();
    if (this.isPaginated) this.scrollTo(Math.floor((this.position + left + 1) / this.step) * this.step);
    else this.scrollTo(this.position + top - part * height);
  }

  /** Where a chapter begins and ends. */
  private edges(chapter: HTMLElement): readonly [number, number] {
    const rects = Array.from(chapter.getClientRects());
    const [starts, ends] = this.isPaginated
      ? [rects.map(({ left }) => left), rects.map(({ right }) => right)]
      : [rects.map(({ top }) => top), rects.map(({ bottom }) => bottom)];
    return [this.position + Math.min(...starts), this.position + Math.max(...ends)];
  }

  /** The chapter at the top. */
  private current() {
    const at = this.chapters.findLastIndex((chapter) => this.edges(chapter)[0] <= this.position + 1);
    return Math.max(0, at);
  }

  /** The first letter that is in view as a whole, or the first picture of which a part is. */
  private firstVisible(): Anchor | undefined {
    const range = this.document.createRange();
    const isBefore = ({ left, top }: DOMRect) => (this.isPaginated ? left : top) < -1;
    const found = (): Anchor => {
      const { top, height } = range.getBoundingClientRect();
      return { range, part: (this.isPaginated ? EDGE : top) / (height || 1) };
    };
    for (const { shadowRoot } of this.chapters.slice(this.current())) {
      const body = shadowRoot?.querySelector('body') ?? shadowRoot!;
      const nodes = this.document.createTreeWalker(body, NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT);
      for (let node = nodes.nextNode(); node; node = nodes.nextNode()) {
        const letters = node.nodeType === Node.TEXT_NODE ? (node.textContent ?? '') : '';
        if (!isPicture(node) && !letters.trim()) continue;
        range.selectNode(node);
        const last = Array.from(range.getClientRects()).at(-1);
        if (!last) continue;
        if (isPicture(node) && (this.isPaginated ? last.right : last.bottom) > 1) return found();
        if (isPicture(node) || isBefore(last)) continue;
        const letter = (at: number) => {
          range.setStart(node, at);
          range.setEnd(node, at + 1);
          return range;
        };
        let [low, high] = [0, letters.length - 1];
        while (low < high) {
          const middle = (low + high) >> 1;
          if (isBefore(letter(middle).getBoundingClientRect())) low = middle + 1;
          else high = middle;
        }
        letter(low);
        return found();
      }
    }
  }

  place(): Place {
    const first = this.firstVisible();
    this.top ??= first;
    const chapter = this.current();
    const [start, end] = this.edges(this.chapters[chapter]!);
    const size = this.isPaginated ? this.step / this.columns : this.step;
    const total = Math.max(1, Math.ceil((end - start) / size - 0.05));
    const seen = Math.ceil((this.position + this.step - start) / size - 0.05);
    return { cfi: first ? placeOf(chapter, first.range) : '', page: Math.min(Math.max(1, seen), total), total };
  }

  /** The links in view. */
  links() {
    const bounds = this.scroller.getBoundingClientRect();
    return this.chapters.flatMap(({ shadowRoot }, chapter) => linksWithin(bounds, shadowRoot!, chapter));
  }

  linkAt(x: number, y: number): Link | undefined {
    for (const [chapter, { shadowRoot }] of this.chapters.entries()) {
      const link = shadowRoot?.elementFromPoint(x, y)?.closest('[data-href]');
      if (link?.getRootNode() === shadowRoot) return { href: link?.getAttribute('data-href') ?? '', chapter };
    }
  }

  /** Goes to a chapter that is loaded, or to an element in it. */
  open(chapter: number, id: string) {
    const root = this.chapters[chapter]?.shadowRoot;
    const target = (id && root?.getElementById(id)) || root?.querySelector('body');
    if (!target) return;
    const range = this.document.createRange();
    range.selectNode(target);
    this.top = { range, part: 0 };
    this.show(this.top);
  }
}
