/** What the tab key reaches in a browser. */
export const FOCUSABLE = ':is(a, button, input, textarea, [tabindex]):not([tabindex="-1"])';

const partsOf = (page: HTMLElement) => [...page.querySelectorAll<HTMLElement>(FOCUSABLE)];
const heardAs = (part: HTMLElement) => `${part.getAttribute('role')} ${part.ariaLabel ?? part.textContent}`;
const isThere = ({ isConnected }: HTMLElement) => isConnected;
/** Without a touch on it, a field must not open the keyboard of a phone. */
const isControl = (part: HTMLElement) => !part.matches('input, textarea');

/** Focuses a part, unless something covers it or it is hidden. */
export function take(part: HTMLElement) {
  part.focus({ preventScroll: true });
  return document.activeElement === part;
}

/** Keys scroll what has the focus. That is the page itself at first, so it hands the focus on to its content. */
const SCROLLING = ['PageDown', 'PageUp', 'ArrowDown', 'ArrowUp', 'Home', 'End', ' '];
const scrollerOf = (page: HTMLElement) =>
  [...page.querySelectorAll<HTMLElement>('div[tabindex]')].find(
    (part) => part.scrollHeight > part.clientHeight && getComputedStyle(part).overflowY === 'auto',
  );

/** Keeps the place of a person in a page, also when what had the focus is removed. */
export class FocusKeeper {
  private last: HTMLElement | null = null;
  /** The parts of the page at the time when the last one got the focus. */
  private known: readonly HTMLElement[] = [];

  constructor(private readonly page: HTMLElement) {
    page.addEventListener('keydown', ({ target, key }) => {
      if (target === page && SCROLLING.includes(key)) scrollerOf(page)?.focus({ preventScroll: true });
    });
  }

  note(part: HTMLElement) {
    // Pages that open within this one, and windows above it, keep a place of their own.
    if (part.closest('main') !== this.page) return;
    this.last = part;
    this.known = partsOf(this.page);
  }

  /** Moves the focus to the page, unless it is there. */
  enter() {
    const { page, last } = this;
    // The page may have focused its first field already.
    if (page.contains(document.activeElement) || (last && (last.isConnected ? take(last) : this.replace(last)))) return;
    page.tabIndex = -1;
    take(page);
    // With a `tabindex`, the page would take the focus at every click beside a control. Then keys would no longer
    // scroll what was clicked.
    page.addEventListener('pointerdown', () => page.removeAttribute('tabindex'), { capture: true, once: true });
  }

  /** Whether what had the focus was removed. */
  get isLost() {
    return !!this.last && !this.last.isConnected && document.activeElement === document.body;
  }

  /** Takes the same part if it was drawn anew, or what has come in its place, or else what stands before it. */
  private replace(lost: HTMLElement) {
    const alike = (parts: readonly HTMLElement[]) => parts.filter((part) => heardAs(part) === heardAs(lost));
    const before = this.known.slice(0, this.known.indexOf(lost)).filter(isThere).reverse();
    const now = partsOf(this.page);
    const same = alike(now)[alike(this.known).indexOf(lost)];
    const next = now[before[0] ? now.indexOf(before[0]) + 1 : 0];
    const isNew = (part?: HTMLElement): part is HTMLElement => !!part && !this.known.includes(part);
    return [...[same, next].filter(isNew), ...before].filter(isControl).some(take);
  }
}

const nameOf = (heading: HTMLElement) => (heading.ariaLabel ?? heading.textContent).trim();
const isShown = (heading: HTMLElement) =>
  heading.getClientRects().length > 0 && getComputedStyle(heading).visibility === 'visible';

/** The school's name, for pages without a heading. */
const school = globalThis.document?.title;

/** Names the page and the window after the first heading. */
export function nameAfterHeading(page: HTMLElement) {
  const headings = [...page.querySelectorAll<HTMLElement>('h1, h2, h3')];
  const first = headings.find((heading) => nameOf(heading) && isShown(heading));
  const name = first ? nameOf(first) : school;
  if (document.title !== name) document.title = name;
  if (page.ariaLabel !== name) page.ariaLabel = name;
}
