/** The school's clock, by an answer of its server. */
interface Reading {
  /** Milliseconds by which it was ahead of the device's clock, which people and networks set. */
  readonly ahead: number;
  /** What it showed when the app started. The time since then can't be set, but may stand still while a phone sleeps. */
  readonly start: number;
}
let reading: Reading | null = null;

/** From an earlier start of the app. Until there was one, the device's clock counts. */
let remembered: Reading = { ahead: 0, start: -Infinity };

/** More than a phone's clock and its time since the start drift apart within a day. */
const DRIFT = 5000;

const bySetClock = ({ ahead }: Reading) => Date.now() + ahead;
const sinceStart = ({ start }: Reading) => start + performance.now();

/**
 * Now, by the school's clock. The device's own may be wrong, so whatever is stored, or compared with what is stored,
 * takes its time from here. Until the school's clock is known, this is the device's.
 */
export function schoolTime(): Date {
  const known = reading ?? remembered;
  return new Date(Math.max(bySetClock(known), sinceStart(known)));
}

/** Whether the school's clock was read since the app started, and neither the device's was set since then nor it slept. */
export const isSchoolTimeSure = (): boolean => !!reading && Math.abs(bySetClock(reading) - sinceStart(reading)) < DRIFT;

/**
 * Takes what the school's clock showed at some time during a question and its answer: about halfway, as a rule. What is
 * known already is corrected only as far as the answer proves it wrong, since an earlier one may have come faster.
 */
export function learnSchoolTime(shown: number, journey: number) {
  const known = reading ? schoolTime().getTime() : shown + journey / 2;
  const now = Math.min(Math.max(known, shown), shown + journey);
  reading = { ahead: now - Date.now(), start: now - performance.now() };
}

/** How far the school's clock is ahead of the device's, to be remembered until the next start. */
export const schoolTimeAhead = (): number => Math.round(schoolTime().getTime() - Date.now());

/** `latest` is the latest time that the school's clock has shown: it does not go back when the device's is set back. */
export function rememberSchoolTime(ahead: number, latest: number) {
  remembered = { ahead, start: latest - performance.now() };
}

/** How often to look whether the device's clock was set, for example by its network. */
const GLANCE = 1000;

/** Calls back when the device's clock was set, or went on while the device slept. */
export function whenClockIsSet(act: () => void): () => void {
  const difference = () => Date.now() - performance.now();
  let before = difference();
  const timer = setInterval(() => {
    const now = difference();
    if (Math.abs(now - before) > GLANCE) act();
    before = now;
  }, GLANCE);
  return () => clearInterval(timer);
}
