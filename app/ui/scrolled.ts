import { createContext } from 'react';

/** For a bar without an edge: whether the page below it has scrolled, and its texts would end in mid-letter. */
export const Scrolled = createContext(false);

/** Whatever scrolls in a page says here how far it is from its start. */
export const TellScrolled = createContext<(distance: number) => void>(() => {});
