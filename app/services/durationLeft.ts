import { TimeLeft } from '@/foundation/commonUtils';
import type { Time } from '@/foundation/dates';
import type { Maybe } from '@/foundation/records';
import { getServerTime } from './presence';

/** The seconds left of an exam by the server's clock; zero or less when time is up. */
export async function durationLeft(
  uid: Maybe<string>,
  start: Maybe<Time>,
  minutes: Maybe<number>,
  end?: Maybe<Time>,
): Promise<number> {
  const now = new Date((await getServerTime(uid)).timestamp);
  const left = 60 * (minutes ?? NaN) - (start ? TimeLeft(start, now) : 0);
  return end && left >= TimeLeft(now, end) ? TimeLeft(now, end) : left;
}
