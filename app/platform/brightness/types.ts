/** How bright the app's window is, from 0 to 1. */
export interface Brightness {
  read(): Promise<number>;
  set(value: number): Promise<void>;
}
