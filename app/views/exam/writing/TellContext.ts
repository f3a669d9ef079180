import { createContext } from 'react';

/** Shows a short message, for example that an answer is saved. */
export const TellContext = createContext<(text: string) => void>(() => {});
