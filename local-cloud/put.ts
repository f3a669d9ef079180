/** Changed values by their keys; null removes one. */
export type Changes<Value> = Readonly<Record<string, Value | null>>;

export function put<Value>(into: Map<string, Value>, changes: Changes<Value> = {}) {
  for (const [key, value] of Object.entries(changes)) {
    if (value === null) into.delete(key);
    else into.set(key, value);
  }
}
