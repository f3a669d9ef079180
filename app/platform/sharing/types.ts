/** Hands things to other apps. A person who closes the system's sheet has done nothing wrong: that is no failure. */
export interface Sharing {
  /** Opens a file in an app that shows it, and tells whether there is one. `name` is what people call it. */
  openFile(address: string, name?: string): Promise<boolean>;
  /** Offers a file to other apps and to the device's own folders. */
  shareFile(address: string, name: string): Promise<void>;
  /** `copied`: this browser can't share, so the text waits to be pasted. */
  shareText(title: string, text: string): Promise<'shared' | 'copied'>;
}
