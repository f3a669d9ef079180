import { cloud, type Release } from '@/platform/cloud';
import { withPatience } from '@/platform/cloud/patience';
import { SERVER_TIME } from '@/platform/cloud/values';
import { watchAppState } from '@/platform/appState';
import { storage } from '@/platform/storage';
import { logFailure } from '@/foundation/log';
import { userStatusRef } from '@/foundation/refs/classRefs';
import {
  isSchoolTimeSure,
  learnSchoolTime,
  rememberSchoolTime,
  schoolTime,
  schoolTimeAhead,
  whenClockIsSet,
} from '@/foundation/schoolTime';
import { isLineThere } from './line';

type OnlineStatus = 'online' | 'away' | 'offline';

/** The record at `status/{uid}`. */
export interface PresenceStatus {
  readonly status: OnlineStatus;
  /** Milliseconds by the server's clock. */
  readonly timestamp: number;
}

type Uid = string | null | undefined;

/** Where the device remembers the school's clock. It tells nothing of a person, so it stays after a sign-out. */
const CLOCK = 'SCHOOL_CLOCK_AHEAD';

/** Milliseconds after which it is remembered anew. */
const PAUSE = 10_000;

/** At the start of the app, since there may be no connection to read the clock anew. */
export async function recallSchoolClock() {
  const [ahead, latest] = ((await storage.get(CLOCK).catch(note)) ?? '').split(' ').map(Number);
  rememberSchoolTime(ahead || 0, latest || 0);
}

function keepSchoolClock() {
  if (isSchoolTimeSure()) void storage.set(CLOCK, `${schoolTimeAhead()} ${schoolTime().getTime()}`).catch(note);
}

export const timestamp = () => SERVER_TIME;

/** The path at which a person's status is stored. */
export const getUserStatus = userStatusRef;

/** The answer also tells the time by the school's clock. */
export async function setPresence(uid: Uid, status: OnlineStatus) {
  if (!uid) return;
  const asked = performance.now();
  const written = await cloud.presence.update(getUserStatus(uid), { status, timestamp: timestamp() });
  if (typeof written?.timestamp !== 'number') return;
  learnSchoolTime(written.timestamp, performance.now() - asked);
  keepSchoolClock();
}

const note = (error: unknown) => logFailure('presence', error);
const show = (uid: string, status: OnlineStatus) => void setPresence(uid, status).catch(note);

/** Milliseconds to wait for the school's clock if it was read before. */
const PATIENCE = 4000;

/**
 * Reads the school's clock, since the device's own may be wrong. This also shows the user as online. With the status
 * `offline` the clock is not known for sure: it was not read since the start of the app, or the device's was set since.
 */
export async function getServerTime(uid: Uid): Promise<PresenceStatus> {
  if (uid && (isLineThere() || !isSchoolTimeSure())) {
    const patience = isSchoolTimeSure() ? PATIENCE : undefined;
    await withPatience(setPresence(uid, 'online'), () => {}, patience).catch(note);
  }
  return { status: isSchoolTimeSure() ? 'online' : 'offline', timestamp: schoolTime().getTime() };
}

let tracked: { readonly uid: string; readonly release: Release } | null = null;

/** Shows others from now on whether this user has the app open. It replaces the former user of this device. */
export function updateOnUser(uid: Uid) {
  tracked?.release();
  tracked = null;
  if (!uid) return;

  let isInFront = true;
  const clock = setInterval(keepSchoolClock, PAUSE);
  const releases = [
    () => clearInterval(clock),
    cloud.presence.watchConnection((connected) => {
      // When the connection is lost, the server itself sets the status. A write from here would only arrive later, and
      // replace `online`.
      if (!connected) return;
      void cloud.presence
        .onDisconnectUpdate(getUserStatus(uid), { status: 'offline', timestamp: timestamp() })
        .catch(note);
      show(uid, 'online');
    }),
    watchAppState((state) => {
      isInFront = state === 'foreground';
      show(uid, isInFront ? 'online' : 'away');
    }),
    whenClockIsSet(() => isInFront && show(uid, 'online')),
  ];
  tracked = { uid, release: () => releases.forEach((release) => release()) };
}

/** After a sign-out: the user is offline now, and the server deletes the record when this device disconnects. */
export async function updateOnDisconnect(uid: Uid) {
  if (!uid) return;
  if (tracked?.uid === uid) updateOnUser(null);
  // Both at once, since the account may be deleted before the first one is answered.
  await Promise.all([cloud.presence.onDisconnectRemove(getUserStatus(uid)), setPresence(uid, 'offline')]).catch(note);
}
