/**
 * Files that the app keeps on the device. A path starts with `cache/`, which the system may empty when space is short,
 * or with `documents/`. An address is what players, pictures and viewers open, also without a connection; it is good
 * until the app is closed.
 */
export interface Disk {
  /** Nothing for a missing file. */
  addressOf(path: string): Promise<string | null>;
  /** In bytes, 0 for a missing file. It is found by its path or its address. */
  sizeOf(place: string): Promise<number>;
  /** All that a file holds, by its address. */
  read(address: string): Promise<Uint8Array>;
  /** What stands from one byte of a file up to another. */
  readPart(address: string, begin: number, end: number): Promise<Uint8Array>;
  /** The names in a folder. */
  list(folder: string): Promise<readonly string[]>;
  /** Keeps a copy of a file that was picked or recorded, and gives the copy's address. */
  copy(address: string, path: string): Promise<string>;
  /** The new name may be taken: that file is replaced. */
  rename(path: string, newPath: string): Promise<void>;
  /** A file, by its path or its address, or a folder with all that is in it. What is missing is no failure. */
  remove(place: string): Promise<void>;
  /** Writes on at the end of a file, which is made when it is missing. */
  append(path: string, type: string): Promise<Writer>;
}

export interface Writer {
  write(bytes: Uint8Array<ArrayBuffer>): void;
  /** What was written is kept, also when the rest never came. */
  close(): Promise<void>;
}

export interface DownloadOptions {
  /** Goes on where an earlier download of the same file was cut off. */
  readonly resume?: boolean;
  /** In bytes, of what this download has to fetch. */
  readonly onProgress?: (received: number, total: number) => void;
}

export interface Files extends Disk {
  /** Fetches a file from the network, whole or not at all, and gives its address on the device. */
  download(address: string, path: string, options?: DownloadOptions): Promise<string>;
}
