/**
 * How many times longer the work takes with the whole text than with half of it: 2 if its time grows with the length,
 * 4 if with its square. A busy machine slows both down. Works of a few milliseconds count as equally long.
 */
export function slowdown(work: (text: string) => unknown, write: (length: number) => string, length = 100_000) {
  const texts = [write(length / 2), write(length)];
  const times = texts.map(() => Infinity);
  for (let round = 0; round < 3; round++) {
    texts.forEach((text, index) => {
      const started = performance.now();
      work(text);
      times[index] = Math.min(times[index] ?? 0, performance.now() - started);
    });
  }
  const [half = 0, whole = 0] = times.map((time) => Math.max(time, 30));
  return whole / half;
}
