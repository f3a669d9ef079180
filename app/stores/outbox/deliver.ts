import { logFailure } from '@/foundation/log';
import type { Act, SendResult } from '@/foundation/records';
import { createId } from '@/foundation/refs/cloudRefs';
import { hasArrived, isUnsent, NOTHING_NEW, resultOf, SENT, WAITING } from '@/foundation/outbox';
import { alert, type AlertButton } from '@/platform/alerts';
import { cloud, CloudError, failedWith } from '@/platform/cloud';
import { oneAtATime } from '@/platform/locks';
import { retryWhenOnline } from '@/services/line';
import { dropKept, keepFile, readRecord } from './kept';
import { GivenUp, type Kind } from './kind';
import { kindOf } from './kinds';
import type { OutboxStore } from './OutboxStore';

/** Tries to send an act. A second call while that is running gets the result of the same try. */
export function deliver(outbox: OutboxStore, id: string, isFirst = false): Promise<SendResult> {
  const { tries } = outbox;
  const running = tries.get(id) ?? begin(outbox, id, isFirst).finally(() => tries.delete(id));
  tries.set(id, running);
  return running;
}

async function begin(outbox: OutboxStore, id: string, isFirst: boolean): Promise<SendResult> {
  const { kind, place } = outbox.find(id) ?? {};
  const keeping = isFirst && keepWithFiles(outbox, id);
  // Acts in one place are sent in their order, and by one tab only. This one asks for its turn before the others can
  // read the new record. Otherwise they would send it, and tell there how that ended.
  return oneAtATime(`${kind} ${place}`, async () => {
    await keeping;
    const act = outbox.find(id);
    if (!act) return NOTHING_NEW;
    const record = outbox.kept.has(id) ? await readRecord(id).catch(() => act) : act;
    if (!record) {
      // Another tab has sent it, and only refreshed its own list.
      outbox.mark(id, { state: 'sent' });
      void show(outbox, act, kindOf(act.kind));
      return SENT;
    }
    // Another tab may have uploaded some of the files.
    outbox.mark(id, { files: record.files });
    if (record.state === 'refused') {
      outbox.mark(id, { state: 'refused' });
      return resultOf(record);
    }
    try {
      if (outbox.isHeld || (await hasToWait(outbox, act, isFirst))) return outbox.wait(id);
      return await bring(outbox, record, isFirst);
    } catch (error) {
      return outbox.isHeld || failedWith('offline', error) ? outbox.wait(id) : refuse(outbox, id, error);
    }
  });
}

async function keepWithFiles(outbox: OutboxStore, id: string) {
  const { files = [] } = outbox.find(id) ?? {};
  await outbox.keep(id, { files: await Promise.all(files.map(keepFile)) });
}

/** Brings what has to arrive before an act. */
async function hasToWait(outbox: OutboxStore, act: Act, isFirst: boolean): Promise<boolean> {
  const { follows, needsAll } = kindOf(act.kind);
  const others = outbox.acts.filter((other) => other.state !== 'sent' && follows?.(act, other));
  const results = await Promise.all(
    others.map((other) => {
      // Those in the same place have had their turn, and those that were refused get one more.
      if (other.place === act.place) return isUnsent(other) ? WAITING : resultOf(other);
      return other.state === 'refused' && isFirst ? outbox.sendAgain(other) : deliver(outbox, other.id);
    }),
  );
  const isRefused = ({ sent, isWaiting, unchanged, failedFiles }: SendResult) =>
    failedFiles.length > 0 || !(sent || isWaiting || unchanged);
  const latest = outbox.find(act.id);
  if (latest && needsAll?.(latest) && results.some(isRefused)) throw new GivenUp();
  return results.some(({ isWaiting }) => isWaiting);
}

async function bring(outbox: OutboxStore, { id, files }: Act, isFirst: boolean): Promise<SendResult> {
  for (const { key } of files) await upload(outbox, id, key);
  const act = outbox.find(id);
  if (!act) return NOTHING_NEW;
  const kind = kindOf(act.kind);
  const refused = act.files.filter((file) => !hasArrived(file));
  const areFilesRefused = refused.length > 0 && refused.length === act.files.length;
  // The person may withdraw some until the last moment.
  const arrived = () => outbox.find(id)?.files.filter(hasArrived) ?? [];
  const isThere = !isFirst && !!kind.proof && !!(await cloud.get(kind.proof(act), 'server')).fields;
  let isNew = false;
  const writesTo = async (stored: unknown) => {
    // On a line that stalls, the first try may take as long as several.
    const isQuick = isFirst && outbox.find(id)?.state !== 'waiting';
    // Even if the answer is lost, a later act has to know that this one may have arrived.
    if (kind.changes) await outbox.keep(id, { isTried: true });
    const writes = await kind.writes({ ...act, files: arrived(), areFilesRefused }, isQuick, stored);
    isNew = writes.length > 0;
    // By now another person may be signed in, or a later act may replace this one.
    return outbox.find(id) ? writes : [];
  };
  if (!isThere) await cloud.bring(kind.changes?.(act), writesTo);
  if (!outbox.find(id)) return NOTHING_NEW;
  if (refused.length && kind.filesRefusal) alert(...kind.filesRefusal(refused));
  else if (refused.length) {
    if (!isNew && isFirst) throw new CloudError('denied');
    const rest: Act = { ...act, id: createId(), text: undefined, files: refused, state: 'refused', isRest: true };
    outbox.list([...outbox.acts, rest]);
    await outbox.keep(rest.id, {});
  }
  await dropKept([id], []);
  outbox.mark(id, { state: 'sent', files: arrived() });
  void show(outbox, act, kind);
  return { ...SENT, failedFiles: resultOf(act).failedFiles };
}

/** Keeps the act in the list until the open page shows it as the school has it. */
async function show(outbox: OutboxStore, act: Act, kind: Kind) {
  const isListed = () => !!outbox.find(act.id);
  try {
    await retryWhenOnline(async () => {
      await cloud.whenUpToDate();
      if (!kind.show || (await kind.show(act, outbox.stores))) await outbox.drop([act]);
    }, isListed);
  } catch (error) {
    logFailure(act.kind, error);
  }
}

/** A refused file does not stop the others. */
async function upload(outbox: OutboxStore, id: string, key: string) {
  const file = outbox.find(id)?.files.find((each) => each.key === key);
  if (!file || hasArrived(file)) return;
  const type = ['fileType' in file ? file.fileType : '', file.type].find((name) => name?.includes('/'));
  try {
    const downloadUrl = await cloud.files.upload(file.storedAs, { uri: file.uri, type });
    // A newer act that has replaced this one may hold the same file.
    for (const act of outbox.acts.filter(({ files }) => files.some((each) => each.key === key))) {
      const files = act.files.map((each) => (each.key === key ? { ...each, downloadUrl } : each));
      await outbox.keep(act.id, { files });
    }
  } catch (error) {
    if (failedWith('offline', error)) throw error;
    logFailure('upload', error);
  }
}

async function refuse(outbox: OutboxStore, id: string, error: unknown): Promise<SendResult> {
  const act = outbox.find(id);
  if (!act) return NOTHING_NEW;
  logFailure(act.kind, error);
  const kind = kindOf(act.kind);
  if (error instanceof GivenUp) return giveUp(outbox, act, error);
  // The person may have left the page since it said that this has to wait.
  const mayHaveLeft = act.state === 'waiting' && !kind.isPageOpen?.(outbox.stores);
  if (mayHaveLeft || !kind.isToldInPage) alert(...kind.refusal(act, error, outbox));
  if (kind.isOverWhenRefused) await outbox.drop([act]);
  else await outbox.keep(id, { state: 'refused' });
  return resultOf(act);
}

/** The device forgets the act only when the person has read of it: until then the app may be closed. */
function giveUp(outbox: OutboxStore, act: Act, error: GivenUp): SendResult {
  const kind = kindOf(act.kind);
  const isOver = (other: Act) => other.id === act.id || !!kind.endsWith?.(act, other);
  const over = outbox.acts.filter(isOver);
  const [title, text, buttons = [{ text: 'OK' }], options] = kind.refusal(act, error, outbox);
  const answer = async (button: AlertButton) => {
    await button.onPress?.();
    await outbox.drop(over);
  };
  outbox.list(outbox.acts.filter((other) => !isOver(other)));
  alert(
    title,
    text,
    buttons.map((button) => ({ ...button, onPress: () => void answer(button) })),
    options,
  );
  return NOTHING_NEW;
}
