import { cloud, type Release } from '@/platform/cloud';
import { withPatience } from '@/platform/cloud/patience';
import { SERVER_TIME } from '@/platform/cloud/values';
import { watchAppState } from '@/platform/appState';
import { logFailure } from '@/foundation/log';
import { userStatusRef } from '@/foundation/refs/classRefs';

type OnlineStatus = 'online' | 'away' | 'offline';

/** What is kept at `status/{uid}`. */
export interface PresenceStatus {
  readonly status: OnlineStatus;
  /** Milliseconds by the server's clock. */
  readonly timestamp: number;
}

type Uid = string | null | undefined;

const PATIENCE = 4000;

/** How far the school's clock was ahead of this device's when it was last asked, in milliseconds. */
let ahead = 0;

/** The time by the school's clock, as far as this device has heard of it. */
export const schoolTime = () => new Date(Date.now() + ahead);

export const timestamp = () => SERVER_TIME;

/** Where to watch whether somebody is online. */
export const getUserStatus = userStatusRef;

export async function setPresence(uid: Uid, status: OnlineStatus) {
  if (uid) await cloud.presence.update(getUserStatus(uid), { status, timestamp: timestamp() });
}

const note = (error: unknown) => logFailure('presence', error);
const show = (uid: string, status: OnlineStatus) => void setPresence(uid, status).catch(note);

/**
 * The school's clock, since a device's own may be wrong. Asking for it shows the user as online.
 * Status `offline` says that the server did not answer and the time is the device's.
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

/** From now on others see whether this user has the app open. There is one such user on a device. */
export function updateOnUser(uid: Uid) {
  tracked?.release();
  tracked = null;
  if (!uid) return;

  const releaseConnection = cloud.presence.watchConnection((connected) => {
    // The server itself marks a user whose line was lost. Anything written here would arrive late, over `online`.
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

/** For a user who has signed out: offline now, and forgotten by the server when this device is gone. */
export async function updateOnDisconnect(uid: Uid) {
  if (!uid) return;
  if (tracked?.uid === uid) updateOnUser(null);
  // Both at once: the account may be gone before the first is answered.
  await Promise.all([cloud.presence.onDisconnectRemove(getUserStatus(uid)), setPresence(uid, 'offline')]).catch(note);
}
