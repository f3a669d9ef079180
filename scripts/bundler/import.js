// Replaces Metro's own function behind each `import()` of the app.
const importModule = require('expo/internal/async-require-module');

/** What the build says of the code that later pages share: see `sharedCode.mjs`. */
const list = globalThis.document?.getElementById('shared-code');
const { parts = [], pagesBy = {} } = list ? JSON.parse(list.textContent) : {};
const needsOf = new Map(Object.entries(pagesBy).flatMap(([needs, pages]) => pages.map((page) => [page, needs])));

function importAfterShared(page, ...place) {
  const needs = needsOf.get(page);
  if (!needs) return importModule(page, ...place);
  // All can load at the same time, since code does nothing until it is imported.
  const shared = [...needs].map((part) => globalThis.__loadBundleAsync(parts[part]));
  importModule.prefetch(page, ...place);
  return Promise.all(shared).then(() => importModule(page, ...place));
}
module.exports = Object.assign(importAfterShared, importModule);
