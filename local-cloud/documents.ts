import { checkWrite } from '../app/platform/cloud/checkWrite';
import { applyWrite } from '../app/platform/cloud/local/fields';
import { answerQuery, isSame } from '../app/platform/cloud/local/query';
import { placeOf } from '../app/platform/cloud/places';
import type { Fields, Found, Query, Release, Write } from '../app/platform/cloud/types';
import type { Changes } from './put';

type Tell = () => void;

const split = (path: string) => {
  const end = path.lastIndexOf('/');
  return { collection: path.slice(0, end), id: path.slice(end + 1) };
};

/** The school's documents, by collection, so that a class is found without a search through all of them. */
export class DocumentStore {
  private collections = new Map<string, Map<string, Found>>();
  /** By the path of the document or collection that is watched. */
  private watchers = new Map<string, Set<Tell>>();

  get(path: string): Fields | null {
    const { collection, id } = split(path);
    return this.collections.get(collection)?.get(id)?.fields ?? null;
  }

  in(collection: string): Iterable<Found> {
    return this.collections.get(collection)?.values() ?? [];
  }

  find(query: Query<unknown>): readonly Found[] {
    return answerQuery(query, this.in(query.collection));
  }

  /** What the writes would change, one after the other. If one of them fails, none is done. */
  preview(writes: readonly Write[], now: Date): Changes<Fields> {
    const changed: Record<string, Fields | null> = {};
    for (const write of writes.map(checkWrite)) {
      const path = placeOf(write);
      changed[path] = applyWrite(write, path in changed ? (changed[path] ?? null) : this.get(path), now);
    }
    return changed;
  }

  put(documents: Changes<Fields> = {}) {
    for (const [path, fields] of Object.entries(documents)) {
      const { collection, id } = split(path);
      const there = this.collections.get(collection) ?? new Map<string, Found>();
      // An unchanged document stays the same object, and no watcher is told.
      if (fields && isSame(fields, there.get(id)?.fields)) continue;
      if (fields) this.collections.set(collection, there.set(id, { id, fields }));
      else there.delete(id);
      if (!there.size) this.collections.delete(collection);
    }
  }

  clear = () => this.collections.clear();

  /** Tells the watchers of these documents, each only once. Without paths, it tells all watchers. */
  tell(paths?: readonly string[]) {
    const places = paths?.flatMap((path) => [path, split(path).collection]) ?? this.watchers.keys();
    const all = new Set([...new Set(places)].flatMap((place) => [...(this.watchers.get(place) ?? [])]));
    all.forEach((look) => look());
  }

  watch(ref: string, tell: (fields: Fields | null) => void): Release {
    return this.follow(ref, () => this.get(ref), Object.is, tell);
  }

  watchQuery(query: Query<unknown>, tell: (found: readonly Found[]) => void): Release {
    const same = (a: readonly Found[], b: readonly Found[]) =>
      a.length === b.length && a.every((document, index) => document === b[index]);
    return this.follow(query.collection, () => this.find(query), same, tell);
  }

  private follow<Value>(
    place: string,
    read: () => Value,
    isUnchanged: (a: Value, b: Value) => boolean,
    tell: (value: Value) => void,
  ): Release {
    let told = read();
    const look = () => {
      const value = read();
      if (isUnchanged(told, value)) return;
      told = value;
      tell(value);
    };
    const watchers = this.watchers.get(place) ?? new Set();
    this.watchers.set(place, watchers.add(look));
    tell(told);
    return () => {
      watchers.delete(look);
      if (!watchers.size) this.watchers.delete(place);
    };
  }

  get watched(): number {
    return [...this.watchers.values()].reduce((sum, { size }) => sum + size, 0);
  }

  /** Every document with its path. */
  *[Symbol.iterator](): Iterator<readonly [path: string, fields: Fields]> {
    for (const [collection, documents] of this.collections) {
      for (const { id, fields } of documents.values()) yield [`${collection}/${id}`, fields];
    }
  }
}
