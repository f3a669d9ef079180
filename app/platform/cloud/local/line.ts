import { CloudError, type Release } from '../types';
import { Current } from './current';
import type { Ask, Calls, Reply, Watches } from './protocol';

/** Opens a connection to the local cloud, and again whenever it is lost. */
export type Connect = (line: {
  opened(): void;
  /** The open connection broke, or a try to open one failed. */
  lost(): void;
  heard(reply: Reply): void;
}) => {
  send(ask: Ask): void;
  /** Gives up the connection, which is lost then, and opens another one. */
  openAnew(): void;
};

interface Question {
  readonly ask: Ask;
  /** Waits for as long as the connection is lost. */
  readonly lasting: boolean;
  hear(reply: Omit<Reply, 'id'>): void;
}

/** Milliseconds that an answer may take on an open line. A long one needs a while over a slow connection. */
const PATIENCE = 60_000;

/**
 * Calls that must not happen twice. When the connection breaks, they may have arrived, so they fail and are not
 * repeated.
 */
const ONCE: readonly Ask['call'][] = ['signUp', 'sendCode', 'confirmCode', 'changePassword', 'deleteAccount'];

/** A device's questions to the local cloud, and the answers. */
export class Line {
  /** `lost` once a try to open the connection failed: only then do questions that can't wait fail. */
  readonly state = new Current<'opening' | 'open' | 'lost'>('opening');
  /** The account that asks. */
  by?: string;
  private questions = new Map<number, Question>();
  private lastId = 0;
  private send: (ask: Ask) => void;
  readonly openAnew: () => void;

  constructor(connect: Connect) {
    const { send, openAnew } = connect({
      opened: () => {
        this.questions.forEach(({ ask }) => this.send(ask));
        this.state.set('open');
      },
      lost: () => {
        const broke = this.state.value === 'open';
        this.state.set(broke ? 'opening' : 'lost');
        for (const { ask, lasting, hear } of [...this.questions.values()]) {
          if (broke ? ONCE.includes(ask.call) : !lasting) hear({ error: 'offline' });
        }
      },
      heard: (reply) => this.questions.get(reply.id)?.hear(reply),
    });
    this.send = (ask) => send({ ...ask, by: this.by });
    this.openAnew = openAnew;
  }

  /** Fails with `offline` when there is no connection or no answer comes. */
  ask<Name extends keyof Calls>(call: Name, ...args: Parameters<Calls[Name]>): Promise<ReturnType<Calls[Name]>> {
    return this.answerTo(call, args, false);
  }

  /** Waits for the answer, however long the connection is lost. */
  insist<Name extends keyof Calls>(call: Name, ...args: Parameters<Calls[Name]>): Promise<ReturnType<Calls[Name]>> {
    return this.answerTo(call, args, true);
  }

  /** Drops the calls of this name that wait for a connection. Their promises never end. */
  giveUp(call: keyof Calls) {
    if (this.state.value === 'open') return;
    for (const [id, { ask, lasting }] of this.questions) if (lasting && ask.call === call) this.questions.delete(id);
  }

  /** Tells the first answer and each change. After a lost connection it asks again and tells the new answer. */
  watch<Name extends keyof Watches>(
    call: Name,
    args: Parameters<Watches[Name]>,
    onChange: (value: ReturnType<Watches[Name]>) => void,
    onFailure?: (error: CloudError) => void,
  ): Release {
    const id = this.put(call, args, true, ({ value, error }) => {
      if (!error) return onChange(value as ReturnType<Watches[Name]>);
      this.questions.delete(id);
      onFailure?.(new CloudError(error));
    });
    return () => {
      if (this.questions.delete(id) && this.state.value === 'open') {
        this.send({ id: ++this.lastId, call: 'release', args: [id] });
      }
    };
  }

  private answerTo<Answer>(call: keyof Calls, args: readonly unknown[], lasting: boolean): Promise<Answer> {
    return new Promise((resolve, reject) => {
      const hear: Question['hear'] = ({ value, error }) => {
        clearTimeout(timer);
        this.questions.delete(id);
        if (error) reject(new CloudError(error));
        else resolve(value as Answer);
      };
      const timer = lasting ? undefined : setTimeout(hear, PATIENCE, { error: 'offline' });
      const id = this.put(call, args, lasting, hear);
      if (!lasting && this.state.value === 'lost') hear({ error: 'offline' });
    });
  }

  private put(call: Ask['call'], args: readonly unknown[], lasting: boolean, hear: Question['hear']): number {
    const ask: Ask = { id: ++this.lastId, call, args };
    this.questions.set(ask.id, { ask, lasting, hear });
    if (this.state.value === 'open') this.send(ask);
    return ask.id;
  }
}
