import { follow, readChapter, type Shelf } from './chapter';
import { type Anchor, Layout } from './layout';
import type { Link, SeenLink } from './links';
import type { BookReaderProps, Look, Place } from './types';

interface Props extends Shelf, Pick<BookReaderProps, 'sections'> {
  onPlace: (place: Place) => void;
  onPress: () => void;
  onLink: (address: string) => void;
  /** Gets the links in view. */
  onLinks: (links: readonly SeenLink[]) => void;
}

/** Milliseconds without a scroll after which the reader has come to rest. */
const REST = 120;
/** Milliseconds between two pages turned by a mouse wheel. One turn of the wheel arrives as many small events. */
const WHEEL = 400;
/** A book that seems longer is broken or made to freeze the reader. */
const MOST_PAGES = 10_000;

const SHEET = 'flex: 0 0 100%; scroll-snap-align: start; scroll-snap-stop: always';

const FORWARD: readonly string[] = ['ArrowRight', 'ArrowDown', 'PageDown', ' '];
const BACK: readonly string[] = ['ArrowLeft', 'ArrowUp', 'PageUp'];
/** How far an arrow scrolls a text. */
const LINE = 40;

/**
 * A book with its pages. Safari passes no touches out of a frame without scripts, so a transparent layer (`glass`) as
 * long as the book lies above it. The layer takes the swipes, taps and keys, and the text follows its scrolling.
 */
export class OpenBook {
  private readonly layout: Layout;
  private readonly listening = new AbortController();
  private filling: Promise<unknown> = Promise.resolve();
  private rest?: ReturnType<typeof setTimeout>;
  /** Where a turn of the page that is under way will end, and what will be at the top then. */
  private goal?: { readonly position: number; readonly top?: Anchor };
  private turnedAt = -WHEEL;
  /**
   * Time and strength of the last wheel event. When a wheel runs on by itself, its events get weaker: those turn no
   * pages.
   */
  private push = { at: -WHEEL, force: 0 };
  /** The size of the window for which the book is laid out. */
  private size = '';

  constructor(
    page: Document,
    private readonly glass: HTMLElement,
    private readonly book: Props,
    private look: Look,
  ) {
    this.layout = new Layout(page);
    const { signal } = this.listening;
    glass.addEventListener('scroll', () => this.follow(), { signal });
    glass.addEventListener('wheel', (event) => this.wheel(event), { signal, passive: false });
    glass.addEventListener('click', ({ clientX, clientY }) => void this.touch(clientX, clientY), { signal });
  }

  async open() {
    this.lay();
    await this.fill(0);
    this.settle();
  }

  /** Takes the focus, so that the browser's own keys scroll the text. */
  focus() {
    this.glass.focus({ preventScroll: true });
  }

  close() {
    this.listening.abort();
    clearTimeout(this.rest);
  }

  /** Lays the book out anew: for another look, or another size of the window. */
  lay(look = this.look) {
    this.look = look;
    this.size = this.measure();
    // Otherwise a turn that is under way would end where it began.
    this.layout.apply(look, this.goal?.top);
    this.goal = undefined;
    if (this.layout.loaded) this.settle();
  }

  private measure = () => `${this.glass.clientWidth} ${this.glass.clientHeight}`;

  turn(by: 1 | -1) {
    const { step, extent, position, isPaginated } = this.layout;
    const from = this.goal?.position ?? position;
    // When the text scrolls, some lines of the last screen stay in view.
    const to = isPaginated ? (Math.round(from / step) + by) * step : from + by * (step - 60);
    const end = Math.min(Math.max(0, to), Math.max(0, extent - step));
    this.goal = { position: end, top: this.layout.topAt(end) };
    // Otherwise the end of the last turn would count as that of this one.
    if (Math.abs(end - position) > 1) clearTimeout(this.rest);
    const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    this.glass.scrollTo({ [isPaginated ? 'left' : 'top']: end, behavior: isCalm ? 'instant' : 'smooth' });
  }

  /** Loads all chapters up to this one. */
  private fill(chapter: number) {
    const { sections } = this.book;
    this.filling = this.filling.then(async () => {
      while (this.layout.loaded <= Math.min(chapter, sections.length - 1)) {
        // A chapter that can't be read becomes an empty page.
        const unread = { content: document.createElement('p') };
        await this.layout.append(await readChapter(sections[this.layout.loaded]!, this.book).catch(() => unread));
      }
      await this.layout.measure();
    });
    return this.filling;
  }

  /** Makes the layer as long as the book and scrolls it to where the book is. */
  private settle() {
    const { glass } = this;
    const { extent, step, position, isPaginated } = this.layout;
    const isThere = Math.abs((isPaginated ? glass.scrollLeft : glass.scrollTop) - position) < 2;
    const count = isPaginated ? Math.min(Math.round(extent / step), MOST_PAGES) : 1;
    while (glass.childElementCount > count) glass.lastElementChild?.remove();
    while (glass.childElementCount < count) glass.append(document.createElement('div'));
    for (const sheet of Array.from(glass.children) as HTMLElement[]) {
      sheet.style.cssText = isPaginated ? SHEET : `height: ${extent}px`;
    }
    glass.style.display = isPaginated ? 'flex' : 'block';
    glass.style.scrollSnapType = isPaginated ? 'x mandatory' : 'none';
    // Scrolling there again would stop a swipe that is under way.
    if (!isThere) glass.scrollTo(isPaginated ? { left: position, top: 0 } : { left: 0, top: position });
    this.report();
  }

  private follow() {
    const { scrollLeft, scrollTop } = this.glass;
    // When the window changes, browsers scroll before the book is laid out anew. That is no reading.
    if (this.size !== this.measure()) return;
    this.layout.moveTo(this.layout.isPaginated ? scrollLeft : scrollTop);
    clearTimeout(this.rest);
    this.rest = setTimeout(() => {
      this.goal = undefined;
      this.report();
    }, REST);
  }

  private report() {
    if (this.listening.signal.aborted) return;
    this.book.onPlace(this.layout.place());
    this.book.onLinks(this.layout.links());
    const { extent, position, step, loaded } = this.layout;
    if (loaded < this.book.sections.length && extent - position < 4 * step) {
      void this.fill(loaded).then(() => this.settle());
    }
  }

  /** A mouse wheel does not scroll sideways by itself. */
  private wheel(event: WheelEvent) {
    if (!this.layout.isPaginated || Math.abs(event.deltaY) <= Math.abs(event.deltaX)) return;
    event.preventDefault();
    const { timeStamp, deltaY } = event;
    const force = Math.abs(deltaY);
    const isPushed = timeStamp - this.push.at > REST || (force >= 20 && force >= this.push.force);
    this.push = { at: timeStamp, force };
    if (!isPushed || timeStamp - this.turnedAt < WHEEL) return;
    this.turnedAt = timeStamp;
    this.turn(deltaY > 0 ? 1 : -1);
  }

  /** Takes a key that was pressed anywhere on the page, such as on a button beside the book. */
  press(event: KeyboardEvent) {
    const { key, altKey, ctrlKey, metaKey, target } = event;
    if (altKey || ctrlKey || metaKey || event.defaultPrevented || this.isForOthers(event)) return;
    const by = FORWARD.includes(key) ? 1 : BACK.includes(key) ? -1 : undefined;
    // A link that has the focus goes out of sight with its page.
    if (by && target instanceof Element && target.matches('[role=link]')) this.focus();
    if (key === 'Enter') this.book.onPress();
    else if (!by) return;
    else if (this.layout.isPaginated || key === 'ArrowRight' || key === 'ArrowLeft') this.turn(by);
    // The browser scrolls a text that has the focus, as on any page.
    else if (target === this.glass) return;
    else if (key.startsWith('Arrow')) this.glass.scrollBy({ top: by * LINE });
    else this.turn(by);
    event.preventDefault();
  }

  private isForOthers({ key, target }: KeyboardEvent) {
    const { glass } = this;
    const isCovered = !glass.getClientRects().length || !!glass.closest('[inert]');
    if (isCovered || target === glass || !(target instanceof HTMLElement)) return isCovered;
    // A button that has the focus is pressed by these two keys. Fields and sliders need the others too.
    const isPress = key === ' ' || key === 'Enter';
    return (isPress && target.tabIndex >= 0) || !!target.closest('input, textarea, select, [role=slider]');
  }

  private async touch(x: number, y: number) {
    const { left, top } = this.glass.getBoundingClientRect();
    const link = this.layout.linkAt(x - left, y - top);
    if (link) await this.goTo(link);
    else this.book.onPress();
  }

  /** Goes to another place in the book, or lets the app open what is outside of it. */
  async goTo(link: Link) {
    const { sections } = this.book;
    const target = follow(link.href, sections[link.chapter] ?? '');
    if (!target) return this.book.onLink(link.href);
    const chapter = sections.indexOf(target.path);
    if (chapter < 0) return;
    await this.fill(chapter);
    this.layout.open(chapter, target.id);
    this.settle();
    this.focus();
  }
}
