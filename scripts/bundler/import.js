// Replaces Metro's own function behind each `import()` of the app.
const importModule = require('expo/internal/async-require-module');

/** What the build says of the code that later pages share: see `sharedCode.mjs`. */
const list = globalThis.document?.getElementById('shared-code');
const { parts = [], pagesBy = {} } = list ? JSON.parse(list.textContent) : {};
const needsOf = new Map(Object.entries(pagesBy).flatMap(([needs, pages]) => pages.map((page) => [page, [...needs]])));

/** Milliseconds without an answer after which a file is asked for anew, if somebody still wants it. */
const PATIENCE = 10_000;
const asked = new Map();
const loadFile = globalThis.__loadBundleAsync;

/**
 * Otherwise whoever wants a file again would wait for the first answer, which may have been lost with the connection.
 * The browser also waits for that as long as the address is the same.
 */
async function loadAgain(path) {
  const now = Date.now();
  const before = asked.get(path) ?? { address: path, until: now + PATIENCE };
  const address = `${path}${path.includes('?') ? '&' : '?'}again=${now}`;
  const latest = now < before.until ? before : { address, until: now + PATIENCE };
  asked.set(path, latest);
  try {
    await loadFile(latest.address);
    latest.until = Infinity;
  } catch (error) {
    asked.delete(path);
    throw error;
  }
}
if (loadFile) globalThis.__loadBundleAsync = loadAgain;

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

/** A web server that answers with its start page in place of a missing file leaves the module unknown. */
function importOrMiss(...asked) {
  const code = importAfterShared(...asked);
  // Like a file that could not be loaded, it may still come. So whoever needs it has to wait, not to give up.
  code.catch((error) => {
    if (/unknown module/.test(error.message)) error.name = 'AsyncRequireError';
  });
  return code;
}
module.exports = Object.assign(importOrMiss, importModule);
