/** Closes the app, where the system lets it. */
export type ExitApp = () => void;
