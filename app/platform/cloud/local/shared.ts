import { CloudError, type DocumentRef, type Fields, type Release } from '../types';
import type { Line } from './line';

interface Follower {
  hear(fields: Fields | null): void;
  fail(error: CloudError): void;
}

interface Watched {
  readonly followers: Set<Follower>;
  /** Undefined until the server has answered, and again when the connection is lost. */
  latest?: { readonly fields: Fields | null };
  release: Release;
}

/** As on Firebase, a document is read once for all who watch it on this device, and for those who only want to see it. */
export class SharedDocuments {
  private watched = new Map<string, Watched>();
  private asked = new Map<string, Promise<Fields | null>>();

  constructor(private readonly line: Line) {
    line.state.follow((state) => {
      if (state !== 'open') this.watched.forEach((document) => (document.latest = undefined));
    });
  }

  get(ref: DocumentRef<unknown>): Promise<Fields | null> {
    if (this.watched.has(ref.$ref)) return this.see(ref);
    const answer = this.asked.get(ref.$ref) ?? this.line.ask('get', ref);
    this.asked.set(ref.$ref, answer);
    const forget = () => void this.asked.delete(ref.$ref);
    answer.then(forget, forget);
    return answer;
  }

  watch(ref: DocumentRef<unknown>, hear: Follower['hear'], fail: Follower['fail']): Release {
    const document = this.watched.get(ref.$ref) ?? this.open(ref);
    const follower = { hear, fail };
    document.followers.add(follower);
    if (document.latest) hear(document.latest.fields);
    return () => {
      document.followers.delete(follower);
      if (document.followers.size || this.watched.get(ref.$ref) !== document) return;
      this.watched.delete(ref.$ref);
      document.release();
    };
  }

  /** What those who watch it are told next. Fails without a connection, as a question would. */
  private see(ref: DocumentRef<unknown>): Promise<Fields | null> {
    let ends: readonly Release[] = [];
    const told = new Promise<Fields | null>((resolve, reject) => {
      const lose = () => reject(new CloudError('offline'));
      ends = [this.watch(ref, resolve, reject), this.line.state.follow((state) => state === 'lost' && lose())];
    });
    return told.finally(() => ends.forEach((end) => end()));
  }

  private open(ref: DocumentRef<unknown>): Watched {
    const document: Watched = { followers: new Set(), release: () => {} };
    this.watched.set(ref.$ref, document);
    document.release = this.line.watch(
      'watch',
      [ref],
      (fields) => {
        document.latest = { fields };
        document.followers.forEach(({ hear }) => hear(fields));
      },
      (error) => {
        this.watched.delete(ref.$ref);
        document.followers.forEach(({ fail }) => fail(error));
      },
    );
    return document;
  }
}
