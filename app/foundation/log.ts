/** Logs a failure that people need not be told of. Only codes may be logged, never names, addresses or stored data. */
export function logFailure(what: string, error: unknown) {
  const { code, name } = (error ?? {}) as { code?: string; name?: string };
  console.warn(`${what}: ${code ?? name ?? 'unknown'}`);
}

/** For work that no page waits for: its failure is only logged. */
export const quietly = (what: string, work: Promise<unknown>): Promise<void> =>
  work.then(
    () => {},
    (error) => logFailure(what, error),
  );
