import { cloud, type Release } from '@/platform/cloud';
import { withPatience } from '@/platform/cloud/patience';
import { SERVER_TIME } from '@/platform/cloud/values';
import { watchAppState } from '@/platform/appState';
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
let ahead = 0;

/** The time by the school's clock, or by this device's as long as that was never read. */
export const schoolTime = () => new Date(Date.now() + ahead);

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
  await setPresence(uid, 'online');
  const written = await cloud.presence.read(getUserStatus(uid));
  if (typeof written?.timestamp !== 'number') return null;
  ahead = written.timestamp - Date.now();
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
    show(uid, 'online');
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
