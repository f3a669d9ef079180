import { createContext } from 'react';

/**
 * Whether the page has scrolled. Then a bar above it needs an edge, or texts would seem to end in the middle of a
 * letter.
 */
export const Scrolled = createContext(false);

/** Everything that scrolls in a page calls this with its distance from the start. */
export const TellScrolled = createContext<(distance: number) => void>(() => {});
