import { readFileSync } from 'node:fs';
import type { Ask, Calls } from '../app/platform/cloud/local/protocol';
import { isSame } from '../app/platform/cloud/local/query';
import { placeOf } from '../app/platform/cloud/places';
import {
  type DocumentRef,
  type Documents,
  failedWith,
  type Fields,
  type Query,
  type Write,
} from '../app/platform/cloud/types';
import { documentsFor, putDocuments, setRules } from './emulators';
import type { Engine } from './engine';

type School = ReadonlyMap<string, Fields | null>;

const get = (cloud: Documents, [ref]: readonly unknown[]) => cloud.get(ref as DocumentRef, 'server');
const find = (cloud: Documents, [query]: readonly unknown[]) => cloud.find(query as Query, 'server');
const reads: { readonly [Call in Ask['call']]?: typeof get | typeof find } = {
  get,
  find,
  watch: get,
  watchQuery: find,
};

/** Whether a phone number is taken. The app goes on without an answer. */
const MAY_BE_REFUSED = /^find .*"collection":"parents"/;

/** For this many milliseconds after a change of account, the former page may still ask for something. */
const SETTLING = 10_000;

/** Without what the fields hold, which can be long. */
const outline = (write: Write) =>
  `${Object.keys(write)[0]} ${placeOf(write)} (${'fields' in write ? Object.keys(write.fields) : ''})`;

/**
 * The local cloud lets everybody in. This asks Firebase's emulator the same, as the same person and under the project's
 * access rules, and remembers what they refuse.
 */
export class AccessRules {
  private readonly project = `demo-rules-${process.pid}`;
  private readonly office = documentsFor('owner', this.project);
  private readonly people = new Map<string, Documents>();
  private readonly written = new Set<string>();
  private refused: string[] = [];
  /** What the emulator has. Null where a person has written, since the office's counters are missing there. */
  private laidOut: School = new Map();
  private work: Promise<unknown> = setRules(this.project, readFileSync('firestore.rules', 'utf8'));

  constructor(private readonly engine: Engine) {}

  /** Gets what one device asks, before the local cloud answers. Call the result unless that refuses it too. */
  ofDevice() {
    let account: string | undefined;
    let settledAt = 0;
    return ({ call, args, by }: Ask) => {
      if (account && account !== by) settledAt = Date.now() + SETTLING;
      account = by;
      const school: School = new Map(this.engine.documents);
      const read = reads[call];
      if (read && Date.now() > settledAt) {
        return () => this.ask(school, by, `${call} ${JSON.stringify(args)}`, (cloud) => read(cloud, args));
      }
      return call === 'write' ? this.write(school, by, args as Parameters<Calls['write']>) : undefined;
    };
  }

  /** What was refused since the last call. */
  async refusals(): Promise<readonly string[]> {
    await this.work;
    return this.refused.splice(0);
  }

  private write(school: School, by: string | undefined, [id, writes, seen]: Parameters<Calls['write']>) {
    // After a lost connection it comes twice, and the local cloud ignores the second one.
    if (this.written.has(id) || (seen && !isSame(school.get(seen.ref.$ref) ?? null, seen.fields))) return undefined;
    return () => {
      this.written.add(id);
      this.ask(school, by, writes.map(outline).join(', '), async (cloud) => {
        this.laidOut = new Map([...school, ...writes.map((write) => [placeOf(write), null] as const)]);
        await (seen ? cloud.change(seen.ref, async () => writes) : cloud.send(...writes));
      });
    };
  }

  private ask(school: School, by = '', what: string, act: (cloud: Documents) => Promise<unknown>) {
    const email = this.engine.accounts.all().find(({ uid }) => uid === by)?.email ?? '';
    const cloud = this.people.get(by) ?? documentsFor(by ? { sub: by, email } : null, this.project);
    this.people.set(by, cloud);
    this.work = this.work
      .then(() => this.layOut(school))
      .then(() => act(cloud))
      .catch((error: Error) => {
        if (failedWith('offline', error) || MAY_BE_REFUSED.test(what)) return;
        const { message } = (error.cause ?? error) as Error;
        this.refused.push(`${by || 'nobody'}: ${what}: ${message.split(', Service call error')[0]}`);
      });
  }

  private async layOut(school: School) {
    const gone = [...this.laidOut.keys()].filter((path) => !school.has(path)).map((path) => [path, null] as const);
    const news = [...school].filter(([path, fields]) => !isSame(fields, this.laidOut.get(path)));
    await putDocuments(this.office, Object.fromEntries([...gone, ...news]));
    this.laidOut = school;
  }
}
