/**
 * Opens a link in the browser, or in the app that it is for, and tells whether it did. Links come from other people:
 * see `openable` for those that are left alone.
 */
export type OpenLink = (link: string | null | undefined) => Promise<boolean>;

/** Opens this app's page of the system's settings, where a refused permission can be given. */
export type OpenAppSettings = () => Promise<boolean>;
