/* global afterEach */
// The app can go on after a failed read. But a test must not pass if the app needs an index that is missing.
afterEach(() => {
  const { missingIndex } = globalThis;
  delete globalThis.missingIndex;
  if (missingIndex) throw new Error(missingIndex);
});

// Some things the app repeats until it is closed, and no test closes it. Otherwise Jest would wait for them without end.
const repeat = globalThis.setInterval;
globalThis.setInterval = (...work) => {
  const timer = repeat(...work);
  timer.unref?.();
  return timer;
};
