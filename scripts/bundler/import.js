// Replaces Metro's own function behind each `import()` of the app.
const importModule = require('expo/internal/async-require-module');

/**
 * Loads the code that several later pages share, which they need before their own. Metro would load it with the first
 * page, so the build only leaves its address there: see `buildApp.mjs`.
 */
function fetchShared() {
  const address = globalThis.document?.querySelector('meta[name=shared-code]')?.content;
  return address && globalThis.__loadBundleAsync(address);
}

function importAfterShared(...place) {
  const shared = fetchShared();
  if (!shared) return importModule(...place);
  // Both can load at the same time, since code does nothing until it is imported.
  importModule.prefetch(...place);
  return shared.then(() => importModule(...place));
}
module.exports = Object.assign(importAfterShared, importModule);
