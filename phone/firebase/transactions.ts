/*
 * Runs Firestore transactions whose content is decided by the JavaScript half. `transactionBegin`
 * opens one and sends `update`; the other half then reads through `transactionGetDocument` and
 * hands in its writes with `transactionApplyBuffer`. That settles the promise on which the
 * transaction waits, and `complete` or `error` follows. The calls find each other by the id in
 * `running`.
 */
import { doc, runTransaction, type Transaction } from 'firebase/firestore';
import { appIn, type Apps, type Script } from './apps';
import { answer, failure, toFailure, unknownFailure } from './failures';
import { toSentDocument } from './documents';
import type { System } from './half';
import { putWrites, type SentWrite } from './writes';

interface Running {
  readonly transaction: Transaction;
  /** The JavaScript half has decided what to write, or to give up. */
  take(writes: readonly SentWrite[]): void;
  drop(): void;
}

/** On Android, a read that fails in a transaction is `unknown`. What it was stands only in the message. */
function readFailure(error: unknown, system: System) {
  const { code, message } = toFailure(error);
  if (system === 'ios') return failure(code, message);
  // The code `permission-denied` turns into a message that begins with `PERMISSION_DENIED: `.
  return unknownFailure(`${code.toUpperCase().replace(/-/g, '_')}: ${message}`);
}

export function createTransactions(apps: Apps, { tell, onEnd }: Script, system: System) {
  const running = new Map<number, Running>();
  onEnd(() => running.forEach(({ drop }) => drop()));

  return {
    RNFBFirestoreTransactionModule: {
      transactionBegin(appName: string, databaseId: string, id: number) {
        const say = (body: object) =>
          tell('firestore_transaction_event', { appName, databaseId, listenerId: id, body });
        const { documents } = appIn(apps, appName);
        // Firestore may run this function again when a document changed meanwhile. Each run
        // replaces the entry in `running` and sends `update` anew, so the reads and decisions are
        // repeated too.
        runTransaction(documents, async (transaction) => {
          const decided = new Promise<readonly SentWrite[]>((take, reject) => {
            running.set(id, { transaction, take, drop: () => reject(new Error('Given up')) });
          });
          // Sent after the entry is in `running`, because the answer to it looks there.
          say({ type: 'update' });
          putWrites(await decided, transaction, documents, system);
        }).then(
          () => say({ type: 'complete' }),
          (error) => say({ type: 'error', error: toFailure(error).userInfo }),
        );
      },
      transactionGetDocument: (name: string, _database: string, id: number, path: string) =>
        answer(async () => {
          const transaction = running.get(id)?.transaction;
          if (!transaction) throw failure('internal-error', 'There is no such transaction.');
          return transaction.get(doc(appIn(apps, name).documents, path)).then(toSentDocument, (error) => {
            throw readFailure(error, system);
          });
        }),
      transactionApplyBuffer: (_name: string, _database: string, id: number, writes: readonly SentWrite[]) =>
        running.get(id)?.take(writes),
      transactionDispose(_name: string, _database: string, id: number) {
        // Dropping rejects the promise, which ends a transaction that still waits. Once writes
        // were taken it has no effect.
        running.get(id)?.drop();
        running.delete(id);
      },
    },
  };
}
