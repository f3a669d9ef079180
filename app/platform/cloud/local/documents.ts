import { checkWrite } from '../checkWrite';
import { newId } from '../newId';
import { withNews } from '../news';
import { withPatience } from '../patience';
import { hasEmptyKey, idOf, placeOf } from '../places';
import {
  type Answer,
  CloudError,
  type Document,
  type DocumentRef,
  type Documents,
  failedWith,
  type Found,
  type Query,
  type Release,
  type Source,
  type Write,
  type Written,
} from '../types';
import { Current } from './current';
import { KnownDocuments } from './known';
import type { Line } from './line';
import type { Seen } from './protocol';
import { SharedDocuments } from './shared';
import { Watcher } from './watcher';

type Fail = (error: CloudError) => void;

/**
 * A document or a query. `see` gives what there is to show: from the server's answer, or without one from what is known
 * here.
 */
interface Subject {
  /** Asks the server, or with `any` takes what it has told those who are watching. */
  ask(source: Source): Promise<readonly Found[]>;
  watch(hear: (answer: readonly Found[]) => void, onFailure: Fail): Release;
  see(answer?: readonly Found[]): readonly Found[];
}

/** The answer for a path with an empty key. The server is not asked. */
const NOTHING: Answer = { documents: [], fromCache: false };

export function createDocuments(line: Line): Documents {
  const known = new KnownDocuments();
  const shared = new SharedDocuments(line);
  const watchers = new Set<Watcher>();
  const refresh = () => watchers.forEach((watcher) => watcher.look());
  line.state.follow(refresh);

  const documentAt = (ref: DocumentRef<unknown>): Subject => ({
    ask: async () => known.learn(ref, await shared.get(ref)),
    watch: (hear, onFailure) => shared.watch(ref, (fields) => hear(known.learn(ref, fields)), onFailure),
    see: (answer) => known.get(ref, answer),
  });

  const answerTo = (query: Query<unknown>): Subject => ({
    ask: async () => known.learnAnswer(query, await line.ask('find', checkQuery(query))),
    watch: (hear, onFailure) =>
      line.watch('watchQuery', [checkQuery(query)], (found) => hear(known.learnAnswer(query, found)), onFailure),
    see: (answer) => known.find(query, answer),
  });

  async function read(path: string, { ask, see }: Subject, source: Source = 'any'): Promise<Answer> {
    if (hasEmptyKey(path)) return NOTHING;
    try {
      if (source !== 'cache') return { documents: see(await ask(source)), fromCache: false };
    } catch (error) {
      if (source === 'server' || !failedWith('offline', error)) throw error;
    }
    return { documents: see(), fromCache: true };
  }

  function follow(path: string, { watch, see }: Subject, tell: (answer: Answer) => void, onFailure?: Fail): Release {
    if (hasEmptyKey(path)) return new Current(NOTHING).follow(tell);
    const watcher: Watcher = new Watcher(line, see, (answer) => watchers.has(watcher) && tell(answer));
    const fail: Fail = (error) => {
      if (watchers.delete(watcher)) onFailure?.(error);
    };
    let release: Release | undefined;
    watchers.add(watcher);
    try {
      watcher.look();
      release = watch((answer) => watcher.hear(answer), fail);
    } catch (error) {
      void Promise.resolve().then(() => fail(error as CloudError));
    }
    return () => {
      if (watchers.delete(watcher)) release?.();
    };
  }

  async function bring<Stored>(
    ref: DocumentRef<Stored> | undefined,
    make: (stored: Stored | null) => Promise<readonly Write[]>,
  ) {
    let isDone = false;
    while (!isDone) {
      const seen: Seen | undefined = ref && { ref, fields: await line.ask('get', ref) };
      const writes = await make((seen?.fields ?? null) as Stored | null);
      // As on Firebase, this device hears of it like all others. Nothing is written when the document has changed.
      isDone = !writes.length || !!(await line.ask('write', newId(), writes.map(checkWrite), seen));
    }
  }

  /** Ends when the watches have heard of what is stored by now: the school tells them first. Waits for a connection. */
  const whenTold = () =>
    new Promise<void>((resolve) => {
      const hear = () => {
        release();
        resolve();
      };
      const release = line.watch('watch', [{ $ref: `sys_apps/${newId()}` }], hear, hear);
    });

  async function insist(id: string, writes: readonly Write[]): Promise<Written> {
    known.write(id, writes);
    refresh();
    const settle = () => {
      known.settle(id);
      refresh();
    };
    try {
      const documents = await line.insist('write', id, writes);
      documents?.forEach((fields, index) => known.learn({ $ref: placeOf(writes[index] as Write) }, fields));
      // Until then, watches still have what was there before.
      void whenTold().then(settle);
      return 'saved';
    } catch (error) {
      settle();
      throw error;
    }
  }

  const watch: Documents['watch'] = (ref, onChange, onFailure) =>
    follow(ref.$ref, documentAt(ref), (answer) => onChange(toDocument(ref, answer)), onFailure);

  return {
    get: async (ref, source) => toDocument(ref, await read(ref.$ref, documentAt(ref), source)),
    find: async <Stored>(query: Query<Stored>, source?: Source) =>
      (await read(query.collection, answerTo(query), source)) as Answer<Stored>,
    watch,
    watchQuery: <Stored>(query: Query<Stored>, onChange: (answer: Answer<Stored>) => void, onFailure?: Fail) =>
      follow(query.collection, answerTo(query), (answer) => onChange(answer as Answer<Stored>), onFailure),
    write: async (...writes) => withPatience(insist(newId(), writes.map(checkWrite)), () => 'pending'),
    bring,
    ...withNews({ bring, watch }),
    newId,
    async clearCache() {
      line.giveUp('write');
      known.clear();
      refresh();
    },
  };
}

/** An undefined value would become null on its way to the server, which finds other documents. */
function checkQuery(query: Query<unknown>): Query<unknown> {
  if (query.where?.some(([, , value]) => value === undefined)) throw new CloudError('invalid');
  return query;
}

const toDocument = <Stored>({ $ref }: DocumentRef<Stored>, { documents: [found], fromCache }: Answer) =>
  ({ id: idOf($ref), fields: found?.fields ?? null, fromCache }) as Document<Stored>;
