export interface PickedFile {
  /** Where it lies on this device. */
  readonly uri: string;
  readonly name: string;
  /** Its media type, such as `image/jpeg`. */
  readonly type: string;
  /** In bytes. */
  readonly size?: number;
}

export interface PhotoOptions {
  /** From 0, small, to 1, as it is. */
  readonly quality?: number;
  readonly maxWidth?: number;
  readonly maxHeight?: number;
}

/** What a person chooses on their device. Closing a picker gives an empty list; a refused permission fails. */
export interface Pickers {
  pickPhotos(options?: PhotoOptions & { readonly several?: boolean }): Promise<readonly PickedFile[]>;
  takePhoto(options?: PhotoOptions): Promise<readonly PickedFile[]>;
  pickVideo(): Promise<readonly PickedFile[]>;
  /** Any kind of file, or only some media types. */
  pickDocuments(options?: {
    readonly types?: readonly string[];
    readonly several?: boolean;
  }): Promise<readonly PickedFile[]>;
}
