import type { Fields, Release } from '../app/platform/cloud/types';

type Tell = (values: Fields | null) => void;

/** Who is online. It lives as long as the process, like the lines that it tells of. */
export class PresenceStore {
  private nodes = new Map<string, Fields>();
  private watchers = new Map<string, Set<Tell>>();

  constructor(private readonly now: () => Date) {}

  read = (path: string): Fields | null => this.nodes.get(path) ?? null;

  /** Lays the values over what is there. What becomes null is gone, and a node without values too. */
  update(path: string, values: Fields) {
    const entries = Object.entries({ ...this.nodes.get(path), ...values })
      .filter(([, value]) => value !== null && value !== undefined)
      .map(([name, value]) => [name, isServerTime(value) ? this.now().getTime() : value]);
    if (entries.length) this.nodes.set(path, Object.fromEntries(entries));
    else this.nodes.delete(path);
    this.tell(path);
  }

  remove(path: string) {
    this.nodes.delete(path);
    this.tell(path);
  }

  clear() {
    [...this.nodes.keys()].forEach((path) => this.remove(path));
  }

  watch(path: string, tell: Tell): Release {
    const watchers = this.watchers.get(path) ?? new Set();
    this.watchers.set(path, watchers.add(tell));
    tell(this.read(path));
    return () => void watchers.delete(tell);
  }

  private tell(path: string) {
    this.watchers.get(path)?.forEach((tell) => tell(this.read(path)));
  }
}

const isServerTime = (value: unknown) => (value as { $do?: unknown } | null)?.$do === 'time';
