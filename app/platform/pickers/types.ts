export interface PickedFile {
  /** Its address on this device. */
  readonly uri: string;
  readonly name: string;
  /** Its media type, such as `image/jpeg`. */
  readonly type: string;
  /** In bytes. */
  readonly size?: number;
}

export interface PhotoOptions {
  /** From 0, small, to 1, as good as the original. */
  readonly quality?: number;
  readonly maxWidth?: number;
  readonly maxHeight?: number;
  /** Called as soon as something was chosen: reading large photos then takes a moment. */
  readonly onChosen?: () => void;
}

/** Lets a person choose files. A closed picker gives nothing; a refused camera fails with `denied`. */
export interface Pickers {
  pickPhoto(options?: PhotoOptions): Promise<PickedFile | null>;
  pickPhotos(options?: PhotoOptions): Promise<readonly PickedFile[]>;
  takePhoto(options?: PhotoOptions): Promise<PickedFile | null>;
  /** What was picked or taken while the system had closed the app. */
  lostPhotos(): Promise<readonly PickedFile[]>;
  /** Whether the app may use the camera. `ask` asks the person, if they have not answered yet. */
  mayPhotograph(ask: boolean): Promise<boolean>;
  pickVideo(): Promise<PickedFile | null>;
  /** Without `types` any kind of file can be chosen. */
  pickDocument(types?: readonly string[]): Promise<PickedFile | null>;
  pickDocuments(types?: readonly string[]): Promise<readonly PickedFile[]>;
}
