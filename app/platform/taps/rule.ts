/** How long after something new has come a tap can't be meant for it, in milliseconds. */
export const TOO_SOON = 400;

/** Taps up to this distance apart are in the same place. A finger that moves further is no tap. */
export const REACH = 30;

export interface Place {
  readonly x: number;
  readonly y: number;
}

export const isSame = (one: Place, other: Place) =>
  Math.abs(one.x - other.x) <= REACH && Math.abs(one.y - other.y) <= REACH;
