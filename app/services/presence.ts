import { cloud, type Release } from '@/platform/cloud';
import { withPatience } from '@/platform/cloud/patience';
import { SERVER_TIME } from '@/platform/cloud/values';
import { watchAppState } from '@/platform/appState';
import { storage } from '@/platform/storage';
import { logFailure } from '@/foundation/log';
import { userStatusRef } from '@/foundation/refs/classRefs';

type OnlineStatus = 'online' | 'away' | 'offline';

/** The record at `status/{uid}`. */
export interface PresenceStatus {
  readonly status: OnlineStatus;
  /** Milliseconds by the server's clock. */
  readonly timestamp: number;
}

type Uid = string | null | undefined;

const PATIENCE = 4000;

/** Milliseconds by which the school's clock was ahead of this device's when it was last read. */
let ahead: number | null = null;

/** The time by the school's clock, or by this device's as long as that was never read. */
export const schoolTime = () => new Date(Date.now() + (ahead ?? 0));

/** Where the device remembers `ahead`. It tells nothing of a person, so it stays after a sign-out. */
const CLOCK = 'SCHOOL_CLOCK_AHEAD';

/** At the start of the app, since there may be no connection to read the clock anew. */
export async function recallSchoolClock() {
  const known = Number((await storage.get(CLOCK).catch(note)) ?? 0);
  ahead ??= known || 0;
}

export const timestamp = () => SERVER_TIME;

/** The path at which a person's status is stored. */
export const getUserStatus = userStatusRef;

export async function setPresence(uid: Uid, status: OnlineStatus) {
  if (uid) await cloud.presence.update(getUserStatus(uid), { status, timestamp: timestamp() });
}

const note = (error: unknown) => logFailure('presence', error);
const show = (uid: string, status: OnlineStatus) => void setPresence(uid, status).catch(note);

/**
 * Reads the school's clock, since the device's own may be wrong. This also shows the user as online. With the status
 * `offline` the server did not answer, and the time is the device's.
 */
export async function getServerTime(uid: Uid): Promise<PresenceStatus> {
  const written = uid ? await withPatience(readServerTime(uid), () => null, PATIENCE).catch(note) : null;
  return written ?? { status: 'offline', timestamp: Date.now() };
}

async function readServerTime(uid: string): Promise<PresenceStatus | null> {
  const asked = Date.now();
  await setPresence(uid, 'online');
  const answered = Date.now();
  const written = await cloud.presence.read(getUserStatus(uid));
  if (typeof written?.timestamp !== 'number') return null;
  // The server has written the time about halfway between question and answer.
  ahead = Math.round(written.timestamp - (asked + answered) / 2);
  void storage.set(CLOCK, String(ahead)).catch(note);
  return { status: 'online', timestamp: written.timestamp };
}

let tracked: { readonly uid: string; readonly release: Release } | null = null;

/** Shows others from now on whether this user has the app open. It replaces the former user of this device. */
export function updateOnUser(uid: Uid) {
  tracked?.release();
  tracked = null;
  if (!uid) return;

  const releaseConnection = cloud.presence.watchConnection((connected) => {
    // When the connection is lost, the server itself sets the status. A write from here would only arrive later, and
    // replace `online`.
    if (!connected) return;
    void cloud.presence
      .onDisconnectUpdate(getUserStatus(uid), { status: 'offline', timestamp: timestamp() })
      .catch(note);
    void readServerTime(uid).catch(note);
  });
  const releaseAppState = watchAppState((state) => show(uid, state === 'foreground' ? 'online' : 'away'));
  tracked = {
    uid,
    release() {
      releaseConnection();
      releaseAppState();
    },
  };
}

/** After a sign-out: the user is offline now, and the server deletes the record when this device disconnects. */
export async function updateOnDisconnect(uid: Uid) {
  if (!uid) return;
  if (tracked?.uid === uid) updateOnUser(null);
  // Both at once, since the account may be deleted before the first one is answered.
  await Promise.all([cloud.presence.onDisconnectRemove(getUserStatus(uid)), setPresence(uid, 'offline')]).catch(note);
}
