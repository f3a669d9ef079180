/* global afterEach */
// The app can go on after a failed read. But a test must not pass if the app needs an index that is missing.
afterEach(() => {
  const { missingIndex } = globalThis;
  delete globalThis.missingIndex;
  if (missingIndex) throw new Error(missingIndex);
});

// Some things the app repeats or waits for until it is closed, and no test closes it. Otherwise Jest would wait for them.
for (const name of ['setInterval', 'setTimeout']) {
  const start = globalThis[name];
  globalThis[name] = (...work) => {
    const timer = start(...work);
    timer.unref?.();
    return timer;
  };
}
