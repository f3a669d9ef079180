/** Ignores the second tap of a double tap, which would hit what the first one has just opened. */
export type CatchSecondTap = () => void;
