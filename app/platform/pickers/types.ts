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
  /** Something was chosen. Large photos then take a moment. */
  readonly onChosen?: () => void;
}

/** What a person chooses on their device. Closing a picker gives nothing; a refused camera fails with `denied`. */
export interface Pickers {
  pickPhoto(options?: PhotoOptions): Promise<PickedFile | null>;
  pickPhotos(options?: PhotoOptions): Promise<readonly PickedFile[]>;
  takePhoto(options?: PhotoOptions): Promise<PickedFile | null>;
  /** Whether the app may use the camera. With `ask` the person is asked, if they were not yet. */
  mayPhotograph(ask: boolean): Promise<boolean>;
  pickVideo(): Promise<PickedFile | null>;
  /** Any kind of file, or only some media types. */
  pickDocument(types?: readonly string[]): Promise<PickedFile | null>;
  pickDocuments(types?: readonly string[]): Promise<readonly PickedFile[]>;
}
