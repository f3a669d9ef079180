/** Notes a failure that nobody is told of. A log holds codes, never names, addresses or what was stored. */
export function logFailure(what: string, error: unknown) {
  const { code, name } = (error ?? {}) as { code?: string; name?: string };
  console.warn(`${what}: ${code ?? name ?? 'unknown'}`);
}

/** For work that no page waits for: it is only noted when it fails. */
export const quietly = (what: string, work: Promise<unknown>): Promise<void> =>
  work.then(
    () => {},
    (error) => logFailure(what, error),
  );
