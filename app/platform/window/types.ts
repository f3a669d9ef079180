/** The app's window at the start, in points. */
export interface WindowSize {
  readonly width: number;
  readonly height: number;
}
