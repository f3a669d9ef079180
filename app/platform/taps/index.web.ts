import { isSame, type Place, REACH, TOO_SOON } from './rule';
import type { CatchSecondTap, TapWatcher } from './types';

let start: Place | undefined;
/** Set when the finger is lifted: the place of a tap that still goes on must not be covered. */
let last: Place | undefined;

const hear = (name: 'pointerdown' | 'pointerup' | 'pointercancel', act: (event: PointerEvent) => void) =>
  globalThis.addEventListener?.(name, act, true);
hear('pointerdown', (event) => (start = event));
// Otherwise the next of several quick swipes would do nothing.
hear('pointerup', (event) => (last = start && isSame(start, event) ? event : undefined));
hear('pointercancel', () => (last = undefined));

export const catchSecondTap: CatchSecondTap = () => {
  if (!last) return;
  const shield = document.createElement('div');
  const size = `${2 * REACH}px`;
  const place = { left: `${last.x - REACH}px`, top: `${last.y - REACH}px`, width: size, height: size };
  Object.assign(shield.style, { position: 'fixed', zIndex: 10_000, ...place });
  // Otherwise a touch that begins just before the end would press what is below.
  shield.addEventListener('touchend', (event) => event.preventDefault());
  document.body.append(shield);
  setTimeout(() => shield.remove(), TOO_SOON);
};

/** Browsers tell of all taps themselves. */
export const tapWatcher: TapWatcher = {};
