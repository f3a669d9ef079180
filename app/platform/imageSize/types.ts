export interface ImageSize {
  readonly width: number;
  readonly height: number;
}

/** Asks for a picture's size in pixels. Fails when it can't be loaded. */
export type GetImageSize = (uri: string) => Promise<ImageSize>;
