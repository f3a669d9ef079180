/** JSON has no dates, so they become `{"$time": milliseconds}`. References and points are plain data already. */
export const toText = (value: unknown): string =>
  JSON.stringify(value, function (this: Record<string, unknown>, key, plain) {
    const original = this[key];
    return original instanceof Date ? { $time: original.getTime() } : plain;
  });

export const fromText = (text: string): unknown =>
  JSON.parse(text, (_key, value) => (typeof value?.$time === 'number' ? new Date(value.$time) : value));
