import { isSame, type Place, REACH, TOO_SOON } from './rule';
import type { CatchSecondTap, TapWatcher } from './types';

let start: Place | undefined;
/** Set when the finger is lifted: the place of a tap that still goes on must not be covered. */
let last: Place | undefined;
/** Covers the place of the last tap. */
let shield: HTMLElement | undefined;

const hear = (name: 'pointerdown' | 'pointerup' | 'pointercancel', act: (event: PointerEvent) => void) =>
  globalThis.addEventListener?.(name, act, true);
hear('pointerdown', (event) => {
  start = event;
  // Otherwise a tap that comes back here after one elsewhere would do nothing.
  if (event.target !== shield) shield?.remove();
});
// Otherwise the next of several quick swipes would do nothing.
hear('pointerup', (event) => (last = start && isSame(start, event) ? event : undefined));
hear('pointercancel', () => (last = undefined));

export const catchSecondTap: CatchSecondTap = () => {
  if (!last) return;
  shield?.remove();
  const cover = document.createElement('div');
  const size = `${2 * REACH}px`;
  const place = { left: `${last.x - REACH}px`, top: `${last.y - REACH}px`, width: size, height: size };
  Object.assign(cover.style, { position: 'fixed', zIndex: 10_000, ...place });
  // Otherwise a touch that begins just before the end would press what is below.
  cover.addEventListener('touchend', (event) => event.preventDefault());
  document.body.append(cover);
  setTimeout(() => cover.remove(), TOO_SOON);
  shield = cover;
};

/** Browsers tell of all taps themselves. */
export const tapWatcher: TapWatcher = {};
