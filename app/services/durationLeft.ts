import { TimeLeft } from '@/foundation/commonUtils';
import type { Time } from '@/foundation/dates';
import type { Maybe } from '@/foundation/records';
import { isSchoolTimeSure, schoolTime } from '@/foundation/schoolTime';
import { CloudError } from '@/platform/cloud';
import { retryWhenOnline } from './line';
import { getServerTime } from './presence';

type Span = readonly [start: Maybe<Time>, minutes: Maybe<number>, end?: Maybe<Time>];

function secondsAt(now: Date, [start, minutes, end]: Span): number {
  const left = 60 * (minutes ?? NaN) - (start ? TimeLeft(start, now) : 0);
  return end && left >= TimeLeft(now, end) ? TimeLeft(now, end) : left;
}

/** The seconds left of an exam, as far as this device knows the school's clock. Null if it was not read yet. */
export const knownDurationLeft = (...span: Span): number | null =>
  isSchoolTimeSure() ? secondsAt(schoolTime(), span) : null;

/** Whether the time of an exam has passed, as far as this device knows. Without minutes it has no limit. */
export const isTimeUp = (start: Maybe<Time>, minutes: Maybe<number>): boolean =>
  !!minutes && secondsAt(schoolTime(), [start, minutes]) <= 0;

/** The seconds left of an exam by the server's clock; zero or less when time is up. */
export async function durationLeft(uid: Maybe<string>, ...span: Span): Promise<number> {
  return secondsAt(new Date((await getServerTime(uid)).timestamp), span);
}

/**
 * Like `durationLeft`, but never by this device's clock, which may be wrong. Without a connection `guess` gets the
 * seconds by that clock, and the answer comes when the school can be reached.
 */
export const durationLeftAtSchool = (
  uid: Maybe<string>,
  span: Span,
  guess: (seconds: number) => void,
  isWanted: () => boolean,
): Promise<number> =>
  retryWhenOnline(async () => {
    const { status, timestamp } = await getServerTime(uid);
    const left = secondsAt(new Date(timestamp), span);
    if (status !== 'offline') return left;
    guess(left);
    throw new CloudError('offline');
  }, isWanted);
