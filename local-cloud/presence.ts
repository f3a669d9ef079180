import { newId } from '../app/platform/cloud/newId';
import type { Fields, Release } from '../app/platform/cloud/types';
import { type Changes, put } from './put';

type Tell = (values: Fields | null) => void;

/** What to write when a device's connection ends: new values for a node, or null to remove it. */
interface Farewell {
  readonly path: string;
  readonly values: Fields | null;
}

export interface PresenceChange {
  readonly nodes?: Changes<Fields>;
  /** By the id of the connection. */
  readonly farewells?: Changes<readonly Farewell[]>;
}

/** Who is online. `change` stores each change before it takes effect. */
export class PresenceStore {
  private nodes = new Map<string, Fields>();
  private farewells = new Map<string, readonly Farewell[]>();
  private watchers = new Map<string, Set<Tell>>();

  constructor(
    private readonly change: (change: PresenceChange) => void,
    private readonly now: () => Date,
  ) {}

  put({ nodes, farewells }: PresenceChange) {
    put(this.nodes, nodes);
    put(this.farewells, farewells);
  }

  tell(paths: Iterable<string> = this.watchers.keys()) {
    for (const path of paths) this.watchers.get(path)?.forEach((tell) => tell(this.read(path)));
  }

  everything = (): PresenceChange => ({
    nodes: Object.fromEntries(this.nodes),
    farewells: Object.fromEntries(this.farewells),
  });

  clear() {
    this.nodes.clear();
    this.farewells.clear();
  }

  read = (path: string): Fields | null => this.nodes.get(path) ?? null;

  update(path: string, values: Fields) {
    this.change({ nodes: { [path]: this.lay(values, this.read(path)) } });
  }

  watch(path: string, tell: Tell): Release {
    const watchers = this.watchers.get(path) ?? new Set();
    this.watchers.set(path, watchers.add(tell));
    tell(this.read(path));
    return () => void watchers.delete(tell);
  }

  /** Begins a connection of a device. */
  open() {
    const line = newId();
    return {
      atTheEnd: (farewell: Farewell) =>
        this.change({ farewells: { [line]: [...(this.farewells.get(line) ?? []), farewell] } }),
      end: () => this.end(line),
    };
  }

  /** Ends the connections that were open when the process was stopped. */
  endAll() {
    [...this.farewells.keys()].forEach((line) => this.end(line));
  }

  private end(line: string) {
    const farewells = this.farewells.get(line);
    if (!farewells) return;
    const nodes: Record<string, Fields | null> = {};
    for (const { path, values } of farewells) {
      nodes[path] = values && this.lay(values, path in nodes ? nodes[path] : this.read(path));
    }
    this.change({ nodes, farewells: { [line]: null } });
  }

  /** Null removes a value, and a node without values is removed too. */
  private lay(values: Fields, over: Fields | null = null): Fields | null {
    const entries = Object.entries({ ...over, ...values })
      .filter(([, value]) => value !== null && value !== undefined)
      .map(([name, value]) => [name, isServerTime(value) ? this.now().getTime() : value]);
    return entries.length ? Object.fromEntries(entries) : null;
  }
}

const isServerTime = (value: unknown) => (value as { $do?: unknown } | null)?.$do === 'time';
