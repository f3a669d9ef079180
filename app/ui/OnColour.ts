import { createContext } from 'react';

/**
 * Tells buttons that they stand on a colour, such as that of an answered question. Their usual tint is for white, and
 * could not be read there.
 */
export const OnColour = createContext(false);
