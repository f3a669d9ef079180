import type { CatchSecondTap } from './types';

/** Milliseconds between the two taps, at most */
const DOUBLE = 300;
/** Distance in points between the two taps, at most */
const REACH = 30;

let last: PointerEvent | undefined;
globalThis.addEventListener?.('pointerdown', (event) => (last = event), true);

export const catchSecondTap: CatchSecondTap = () => {
  if (!last || performance.now() - last.timeStamp > DOUBLE) return;
  const shield = document.createElement('div');
  const size = `${2 * REACH}px`;
  const place = { left: `${last.clientX - REACH}px`, top: `${last.clientY - REACH}px`, width: size, height: size };
  Object.assign(shield.style, { position: 'fixed', zIndex: 10_000, ...place });
  document.body.append(shield);
  setTimeout(() => shield.remove(), DOUBLE);
};
