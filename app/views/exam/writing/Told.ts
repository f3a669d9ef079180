import { createContext } from 'react';

/** Says for a moment that an answer is saved. */
export const Told = createContext<(text: string) => void>(() => {});
