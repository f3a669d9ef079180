import type { LogFailure } from './types';

/** Names no person: only where it happened and the code or kind of the failure. */
export const logFailure: LogFailure = (where, error) => {
  const { code, name } = (error ?? {}) as { code?: unknown; name?: unknown };
  console.warn(`${where}: ${String(code ?? name ?? 'failed')}`);
};
