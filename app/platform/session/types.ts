/** Texts that are kept until the app is closed. In browsers each tab has its own, and a reload does not delete them. */
export interface Session {
  get(key: string): string | null;
  set(key: string, text: string): void;
  remove(key: string): void;
}
