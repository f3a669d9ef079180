export interface Haptics {
  /** A short firm pulse under the finger. */
  pulse(): void;
  /** Shakes the phone for this long, such as for a wrong answer. */
  vibrate(milliseconds: number): void;
}
