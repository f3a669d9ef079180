import { makeAutoObservable } from 'mobx';
import { orderByAsc } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { Act, KeptFile, SendResult } from '@/foundation/records';
import { createId } from '@/foundation/refs/cloudRefs';
import { isUnsent, nameOf, WAITING, withKey } from '@/foundation/outbox';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import { cloud, type Release } from '@/platform/cloud';
import { withPatience } from '@/platform/cloud/patience';
import { checkLine } from '@/services/line';
import { Watchers } from '../base/actions';
import type { Stores } from '../registry';
import { deliver } from './deliver';
import { areKept, dropAllKept, dropKept, isDraft, keepRecord, readKept, readRecord } from './kept';
import { type ActOf, type KindName, kindOf, kinds } from './kinds';

/** What the caller has to give. A file that was refused earlier already has its key. */
type NewAct<Of> =
  Of extends Act<infer What, infer File>
    ? { readonly text?: string; readonly files?: readonly (File & { storedAs: string })[]; readonly what: What }
    : never;

/** Milliseconds between two tries while there is a connection but sending fails. */
const PAUSE = 10_000;
/** Milliseconds that a sign-out waits for things to be sent. */
const LAST_TRY = 4000;

/** "Message: Are you there?" */
function lineOf(act: Act): string {
  const { name, title } = kindOf(act.kind);
  const content = title?.(act) ?? (act.text || act.files.map(nameOf).join(', '));
  return [strings(name), content.slice(0, 100)].filter(Boolean).join(': ');
}

/**
 * Everything that people have done and the school does not have yet. It stays on the device and is sent as soon as
 * there is a connection, also after a restart. Each kind of act knows how it is sent: see `kinds`.
 */
export class OutboxStore {
  /** The acts of the person who is signed in, the oldest first. */
  acts: readonly Act[] = [];
  /** The school has ended the visit, so it would refuse everything until the person has signed in again. */
  isHeld = false;
  readonly watchers = new Watchers();
  /** The tries that are running, by the id of the act. */
  readonly tries = new Map<string, Promise<SendResult>>();
  /**
   * Ids of the acts that this tab has stored on the device or found there. If such a record is gone, another tab has
   * sent the act.
   */
  readonly kept = new Set<string>();

  constructor(readonly stores: Stores) {
    const plain = { stores: false, watchers: false, tries: false, kept: false } as const;
    makeAutoObservable(this, plain, { autoBind: true, deep: false });
  }

  /** Sends something that a person did. The result tells how that ended, or that it has to wait. */
  async send<Name extends KindName>(kind: Name, place: string, act: NewAct<ActOf<Name>>): Promise<SendResult> {
    const id = createId();
    const files = (act.files ?? []).map(withKey);
    const uid = this.stores.student.uid ?? '';
    // Also within a millisecond, or after the clock was set back: the order in which things go out is that of their times.
    const at = new Date(Math.max(schoolTime().getTime(), ...this.acts.map((other) => other.at.getTime() + 1)));
    this.list([...this.acts, { ...act, id, uid, kind, place, at, files, state: 'going' }]);
    return withPatience(deliver(this, id, true), () => this.wait(id));
  }

  /** Tries once more, also if the school has refused it. */
  async sendAgain({ id }: Act): Promise<SendResult> {
    if (this.find(id)?.state === 'refused') await this.keep(id, { state: 'going' });
    else this.mark(id, { state: 'going' });
    return deliver(this, id);
  }

  /** All acts of a kind in one place, such as the messages to one person. */
  at<Name extends KindName>(kind: Name, place = ''): readonly ActOf<Name>[] {
    const found: readonly Act[] = this.acts.filter((act) => act.kind === kind && act.place === place);
    return found as readonly ActOf<Name>[];
  }

  /** The acts that the school has refused. They are shown where they were written. */
  refused<Name extends KindName>(kind: Name, place = '') {
    return this.at(kind, place).filter(({ state }) => state === 'refused');
  }

  /** Removes acts that have arrived, were replaced by newer ones or were withdrawn. */
  async drop(acts: readonly Act[]) {
    const ids = acts.map(({ id }) => id);
    this.list(this.acts.filter(({ id }) => !ids.includes(id)));
    const unused = this.unused(acts.flatMap(({ files }) => files));
    await dropKept(ids, unused).catch((error) => logFailure('unsent', error));
  }

  /** Withdraws files of an act, but not the act itself. */
  async dropFiles({ id, files }: Act, unwanted: readonly KeptFile[]) {
    await this.keep(id, { files: files.filter((file) => !unwanted.includes(file)) });
    await dropKept([], unwanted).catch((error) => logFailure('unsent', error));
  }

  /** Continues with the acts that an earlier run of the app or another tab has left on the device. */
  async resume() {
    const { uid } = this.stores.student;
    const kept = await readKept();
    if (!uid || uid !== this.stores.student.uid) return;
    // Another tab may have sent again what was refused here.
    const isOver = ({ id, state }: Act) =>
      state === 'refused' && this.kept.has(id) && !kept.some((record) => record.id === id);
    // What this tab has known before was given up here, and waits only for the person to read that.
    const isNew = (act: Act) => !isDraft(act) && !this.find(act.id) && !this.kept.has(act.id);
    const found = kept.filter((act) => act.uid === uid && act.kind in kinds && isNew(act));
    found.forEach(({ id }) => this.kept.add(id));
    // Another tab may be just bringing them to the school.
    const others = found.map((act) => ({ ...act, isTried: true }));
    this.list(orderByAsc([...this.acts.filter((act) => !isOver(act)), ...others], 'at'));
    await this.sendAll();
  }

  /** Tries once more before a sign-out. Returns a text that names what is still not sent and will be lost. */
  async finish(): Promise<string> {
    await withPatience(this.sendAll(), () => {}, LAST_TRY);
    const drafts = (await readKept()).filter((act) => act.uid === this.stores.student.uid && isDraft(act));
    const unsent = [...this.acts.filter(({ state }) => state !== 'sent'), ...drafts].map(lineOf);
    return unsent.length ? `${strings('notSentYet')}:\n${unsent.join('\n')}\n\n${strings('lostAtSignOut')}\n` : '';
  }

  /** Whether nothing is lost if the app starts anew now. */
  areKept(): Promise<boolean> {
    return areKept(this.acts);
  }

  /** Gives up everything that is not sent, at a sign-out. */
  async dropAll() {
    this.list([]);
    await dropAllKept().catch((error) => logFailure('unsent', error));
  }

  /** Somebody has signed in. What a former person left when the school ended their visit is deleted. */
  async dropOfOthers() {
    const { uid } = this.stores.student;
    try {
      for (const act of await readKept()) if (act.uid !== uid) await dropKept([act.id], act.files);
    } catch (error) {
      logFailure('unsent', error);
    }
  }

  // Used by `deliver`

  find(id: string): Act | undefined {
    return this.acts.find((act) => act.id === id);
  }

  /** Files that no act needs any more. */
  unused(files: readonly KeptFile[]) {
    const used = this.acts.flatMap((act) => act.files.map(({ key }) => key));
    return files.filter(({ key }) => !used.includes(key));
  }

  list(acts: readonly Act[]) {
    this.acts = acts;
    if (!acts.some(isUnsent)) this.watchers.release('line');
  }

  /** Changes an act in memory only. One that was removed in the meantime stays removed. */
  mark(id: string, changes: Partial<Act>) {
    this.list(this.acts.map((act) => (act.id === id ? { ...act, ...changes } : act)));
  }

  /** Changes an act and stores it on the device. */
  async keep(id: string, changes: Partial<Act>) {
    this.mark(id, changes);
    if (this.kept.has(id)) await this.hearWithdrawal(id);
    const act = this.find(id);
    if (!act) return;
    await keepRecord(act).then(
      () => this.kept.add(id),
      (error) => logFailure('unsent', error),
    );
  }

  /** Another tab may have withdrawn an act that this one is just sending, or some of its files. */
  async hearWithdrawal(id: string) {
    const record = await readRecord(id).catch(() => this.find(id));
    const isThere = ({ key }: KeptFile) => !!record?.files.some((file) => file.key === key);
    if (record) this.mark(id, { files: this.find(id)?.files.filter(isThere) });
    else this.list(this.acts.filter((act) => act.id !== id));
  }

  /** Marks an act as not sent yet, which the person can see. It is sent when there is a connection. */
  wait(id: string): SendResult {
    if (this.find(id)?.state === 'going') this.mark(id, { state: 'waiting' });
    checkLine();
    if (this.acts.some(isUnsent)) this.watchers.ensure('line', this.followLine);
    return WAITING;
  }

  followLine(): Release {
    const release = cloud.presence.watchConnection((isOpen) => isOpen && void this.sendAll());
    const timer = setInterval(this.sendAll, PAUSE);
    return () => {
      release();
      clearInterval(timer);
    };
  }

  sendAll() {
    return Promise.all(this.acts.filter(isUnsent).map(({ id }) => deliver(this, id)));
  }
}
