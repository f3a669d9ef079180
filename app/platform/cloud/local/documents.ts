import { compareShallow } from 'mobx';
import { newId } from '../newId';
import { hasEmptyKey } from '../places';
import {
  type Answer,
  CloudError,
  type Document,
  type DocumentRef,
  type Documents,
  type Fields,
  type Found,
  type Query,
  type Release,
  type Source,
  type Write,
  type Written,
} from '../types';
import { checkWrite } from './fields';
import { idOf, KnownDocuments } from './known';
import type { Line } from './line';
import { within } from './within';

const PENDING_AFTER = 8000;

/** One document or a query: how to ask the server for it, and what is to be seen of an answer, or without one. */
interface Subject {
  ask(): Promise<readonly Found[]>;
  watch(hear: (answer: readonly Found[]) => void, onFailure: (error: CloudError) => void): Release;
  see(answer?: readonly Found[]): readonly Found[];
}

/** What a path with an empty key leads to. Nobody needs to be asked. */
const NOTHING: Answer = { documents: [], fromCache: false };

export function createDocuments(line: Line): Documents {
  const known = new KnownDocuments();
  const views = new Set<() => void>();
  const refresh = () => views.forEach((look) => look());
  line.state.follow(refresh);

  const documentAt = (ref: DocumentRef<unknown>): Subject | null =>
    hasEmptyKey(ref.$ref)
      ? null
      : {
          ask: async () => known.learn(ref, await line.ask('get', ref)),
          watch: (hear, onFailure) => line.watch('watch', [ref], (fields) => hear(known.learn(ref, fields)), onFailure),
          see: (answer) => known.get(ref, answer),
        };

  const answerTo = (query: Query<unknown>): Subject | null =>
    hasEmptyKey(query.collection)
      ? null
      : {
          ask: async () => known.learnAnswer(query, await line.ask('find', checkQuery(query))),
          watch: (hear, onFailure) =>
            line.watch('watchQuery', [checkQuery(query)], (found) => hear(known.learnAnswer(query, found)), onFailure),
          see: (answer) => known.find(query, answer),
        };

  async function read(subject: Subject | null, source: Source): Promise<Answer> {
    if (!subject) return NOTHING;
    try {
      if (source !== 'cache') return { documents: subject.see(await subject.ask()), fromCache: false };
    } catch (error) {
      if (source === 'server' || !(error instanceof CloudError && error.code === 'offline')) throw error;
    }
    return { documents: subject.see(), fromCache: true };
  }

  function follow(
    subject: Subject | null,
    tell: (answer: Answer) => void,
    onFailure?: (error: CloudError) => void,
  ): Release {
    let answer: readonly Found[] | undefined;
    let fresh = false;
    let told: Answer | undefined;

    const look = () => {
      fresh &&= line.state.value === 'open';
      const now = subject ? { documents: subject.see(answer), fromCache: !fresh } : NOTHING;
      // That nothing is known here says little, as long as the server may still answer.
      if (!told && now.fromCache && !now.documents.length && line.state.value !== 'lost') return;
      // A lost line changes nothing. That the server confirms what was shown without it does.
      if (told && compareShallow(told.documents, now.documents) && (!told.fromCache || now.fromCache)) return;
      told = now;
      soon(() => views.has(look) && tell(now));
    };
    const hear = (news: readonly Found[]) => {
      answer = news;
      fresh = true;
      look();
    };
    const fail = (error: CloudError) => {
      if (views.delete(look)) onFailure?.(error);
    };

    let end: Release | undefined;
    views.add(look);
    try {
      look();
      end = subject?.watch(hear, fail);
    } catch (error) {
      soon(() => fail(error as CloudError));
    }
    return () => {
      if (views.delete(look)) end?.();
    };
  }

  async function send(id: string, writes: readonly Write[]): Promise<Written> {
    known.write(id, writes);
    refresh();
    let documents: readonly (Fields | null)[] | undefined;
    try {
      documents = await line.insist('write', id, writes);
      return 'saved';
    } finally {
      known.settle(id, documents);
      refresh();
    }
  }

  return {
    get: async (ref, source = 'any') => toDocument(ref, await read(documentAt(ref), source)),
    find: async <Stored>(query: Query<Stored>, source: Source = 'any') =>
      (await read(answerTo(query), source)) as Answer<Stored>,
    watch: (ref, onChange, onFailure) =>
      follow(documentAt(ref), (answer) => onChange(toDocument(ref, answer)), onFailure),
    watchQuery: <Stored>(
      query: Query<Stored>,
      onChange: (answer: Answer<Stored>) => void,
      onFailure?: (error: CloudError) => void,
    ) => follow(answerTo(query), (answer) => onChange(answer as Answer<Stored>), onFailure),
    write: async (...writes) => within(PENDING_AFTER, send(newId(), writes.map(checkWrite)), 'pending'),
    newId,
  };
}

const soon = (act: () => void) => void Promise.resolve().then(act);

/** On its way to the server, an undefined value would become null, which is something else. */
function checkQuery(query: Query<unknown>): Query<unknown> {
  if (query.where?.some(([, , value]) => value === undefined)) throw new CloudError('invalid');
  return query;
}

const toDocument = <Stored>({ $ref }: DocumentRef<Stored>, { documents: [found], fromCache }: Answer) =>
  ({ id: idOf($ref), fields: found?.fields ?? null, fromCache }) as Document<Stored>;
