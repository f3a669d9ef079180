/** Keeps the second tap of a double tap from what the first one has just brought under the finger. */
export type CatchSecondTap = () => void;
