// Replaces Metro's own function behind each `import()` of the app.
const importModule = require('expo/internal/async-require-module');

/** What the build says of the code that later pages share: see `sharedCode.mjs`. */
const list = globalThis.document?.getElementById('shared-code');
const { parts = [], pagesBy = {} } = list ? JSON.parse(list.textContent) : {};
const needsOf = new Map(Object.entries(pagesBy).flatMap(([needs, pages]) => pages.map((page) => [page, [...needs]])));

function importAfterShared(page, paths, ...rest) {
  const importNow = () => importModule(page, paths, ...rest);
  let needs = needsOf.get(page);
  if (!needs) {
    try {
      return importNow();
    } catch (error) {
      // Code without a file of its own is itself shared, in one of the parts.
      if (!parts.length) throw error;
      needs = Object.keys(parts);
    }
  }
  // All can load at the same time, since code does nothing until it is imported.
  const shared = needs.map((part) => globalThis.__loadBundleAsync(parts[part]));
  importModule.prefetch(page, paths, ...rest);
  return Promise.all(shared).then(importNow);
}
module.exports = Object.assign(importAfterShared, importModule);
