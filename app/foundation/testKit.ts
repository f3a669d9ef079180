/** Works that are done sooner count as equally long, since other things take as much time. */
const SHORT = 100;

/** The milliseconds for which the processor works. Unlike those of a clock, they stay the same on a busy machine. */
function cost(work: () => unknown): number {
  const before = process.cpuUsage();
  work();
  const { user, system } = process.cpuUsage(before);
  return (user + system) / 1000;
}

/**
 * How many times longer the work takes with the whole text than with half of it: about 2 if its time grows with the
 * length, and 4 if with the square of it.
 */
export function slowdown(work: (text: string) => unknown, write: (length: number) => string, length = 100_000) {
  const bestOf = (text: string) => Math.max(SHORT, Math.min(...[1, 2, 3].map(() => cost(() => work(text)))));
  return bestOf(write(length)) / bestOf(write(length / 2));
}
