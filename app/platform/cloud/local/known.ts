import { compareStructural } from 'mobx';
import { idOf, placeOf } from '../places';
import type { DocumentRef, Fields, Found, Query, Write } from '../types';
import { applyWrite } from './fields';
import { answerQuery } from './query';

interface Batch {
  readonly writes: readonly Write[];
  readonly at: Date;
}

/** The documents that this device knows, with its own unconfirmed writes applied to them. */
export class KnownDocuments {
  /** The documents as the server last told them, by path. */
  private told = new Map<string, Found>();
  private unconfirmed = new Map<string, Batch>();
  /**
   * The documents with the unconfirmed writes applied; null where they delete. Until the server has answered, other
   * people's changes to them stay hidden, since they may already include these writes.
   */
  private own = new Map<string, Found | null>();

  clear() {
    this.told.clear();
    this.unconfirmed.clear();
    this.own.clear();
  }

  /** The document, if there is one: from the server's answer, or without one from what is known here. */
  get({ $ref }: DocumentRef<unknown>, answer?: readonly Found[]): readonly Found[] {
    const found = this.own.has($ref) ? this.own.get($ref) : answer ? answer[0] : this.told.get($ref);
    return found ? [found] : [];
  }

  find(query: Query<unknown>, answer?: readonly Found[]): readonly Found[] {
    const own = inCollection(this.own, query);
    if (answer && !own.length) return answer;
    const written = new Set(own.map(([path]) => idOf(path)));
    // When a write of this device takes a document out of a limited answer, another moves up that the server had left
    // out.
    const others = answer && !query.limit ? answer : inCollection(this.told, query).map(([, found]) => found);
    return answerQuery(query, [
      ...others.filter(({ id }) => !written.has(id)),
      ...own.flatMap(([, found]) => found ?? []),
    ]);
  }

  learn({ $ref }: DocumentRef<unknown>, fields: Fields | null): readonly Found[] {
    if (!fields) {
      this.told.delete($ref);
      return [];
    }
    const found = this.keep($ref, fields);
    this.told.set($ref, found);
    if (!this.own.has($ref)) this.lay($ref, [found], this.unconfirmed.values());
    return [found];
  }

  learnAnswer(query: Query<unknown>, answer: readonly Found[]): readonly Found[] {
    const { collection } = query;
    const found = answer.flatMap(({ id, fields }) => this.learn({ $ref: `${collection}/${id}` }, fields));
    const there = new Set(found);
    for (;;) {
      // A document that still matches here, but not at the server, was changed or deleted there.
      const known = inCollection(this.told, query).map(([, document]) => document);
      const gone = answerQuery(query, known).filter((document) => !there.has(document));
      if (!gone.length) return found;
      gone.forEach(({ id }) => this.told.delete(`${collection}/${id}`));
    }
  }

  write(id: string, writes: readonly Write[]) {
    const batch = { writes, at: new Date() };
    this.unconfirmed.set(id, batch);
    for (const path of new Set(placesOf(writes))) this.lay(path, this.get({ $ref: path }), [batch]);
  }

  /** The server has done the batch and tells what its documents hold now, or it has refused it. */
  settle(id: string, documents: readonly (Fields | null)[] = []) {
    const batch = this.unconfirmed.get(id);
    if (!batch) return;
    const places = placesOf(batch.writes);
    this.unconfirmed.delete(id);
    documents.forEach((fields, i) => this.learn({ $ref: places[i] ?? '' }, fields));
    for (const path of new Set(places)) {
      const told = this.told.get(path);
      if (!this.lay(path, told ? [told] : [], this.unconfirmed.values())) this.own.delete(path);
    }
  }

  private lay(path: string, [under]: readonly Found[], batches: Iterable<Batch>): boolean {
    let fields = under?.fields ?? null;
    let written = false;
    for (const { writes, at } of batches) {
      for (const write of writes) {
        // A document that is unknown here can't be updated here.
        if (placeOf(write) !== path || ('update' in write && !fields)) continue;
        fields = applyWrite(write, fields, at);
        written = true;
      }
    }
    if (written) this.own.set(path, fields && this.keep(path, fields));
    return written;
  }

  /** Gives the same object until its fields change. */
  private keep(path: string, fields: Fields): Found {
    const known = [this.own.get(path), this.told.get(path)];
    return known.find((found) => found && compareStructural(found.fields, fields)) ?? { id: idOf(path), fields };
  }
}

const placesOf = (writes: readonly Write[]) => writes.map(placeOf);

const inCollection = <Value>(documents: ReadonlyMap<string, Value>, { collection }: Query<unknown>) =>
  [...documents].filter(([path]) => path.startsWith(`${collection}/`) && !path.includes('/', collection.length + 1));
