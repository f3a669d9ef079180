// What an `import()` of the app does.
const importModule = require('expo/internal/async-require-module');

/**
 * Several later pages share some code, which must be there before theirs is run. Metro would have the first page fetch
 * it, but a build only leaves its address there: see `buildApp.mjs`.
 */
function fetchShared() {
  const address = globalThis.document?.querySelector('meta[name=shared-code]')?.content;
  return address && globalThis.__loadBundleAsync(address);
}

function importAfterShared(...place) {
  const shared = fetchShared();
  if (!shared) return importModule(...place);
  // Both are on their way at once: code does nothing until it is imported.
  importModule.prefetch(...place);
  return shared.then(() => importModule(...place));
}
module.exports = Object.assign(importAfterShared, importModule);
