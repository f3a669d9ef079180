/* global afterEach */
// The app gets over a failed read, but a test in which it asks for what Firebase would refuse must not pass.
afterEach(() => {
  const { missingIndex } = globalThis;
  delete globalThis.missingIndex;
  if (missingIndex) throw new Error(missingIndex);
});
