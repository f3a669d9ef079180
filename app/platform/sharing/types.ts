/** Hands things to other apps. It is no failure when the person closes the system's sheet. */
export interface Sharing {
  /**
   * Opens a file in an app that can show it, and tells whether there is one. `name` is what the person sees. A file that
   * has yet to be fetched is a promise, since browsers open a page for it only during the touch. It gives null if there
   * is nothing to open.
   */
  openFile(address: string | Promise<string | null>, name: string): Promise<boolean>;
  /** Offers a file to other apps and to the device's own folders. */
  shareFile(address: string, name: string): Promise<void>;
  /** `copied` means that this browser can't share, so the text is in the clipboard. */
  shareText(title: string, text: string): Promise<'shared' | 'copied'>;
}
