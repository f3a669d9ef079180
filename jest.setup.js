/* global afterEach */
// The app can go on after a failed read. But a test must not pass if the app needs an index that is missing.
afterEach(() => {
  const { missingIndex } = globalThis;
  delete globalThis.missingIndex;
  if (missingIndex) throw new Error(missingIndex);
});
