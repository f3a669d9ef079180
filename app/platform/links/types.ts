/**
 * Opens a link in the browser or in the app that it is for, and tells whether that worked. Links come from other
 * people, so unsafe ones are refused: see `openable`.
 */
export type OpenLink = (link: string | null | undefined) => Promise<boolean>;

/** Opens the system's settings for this app, where a refused permission can be given. */
export type OpenAppSettings = () => Promise<boolean>;
