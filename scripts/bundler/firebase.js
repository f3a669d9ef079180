// Metro takes libraries whole. What the app does not need of Firebase, which no page can do without, is a fifth of it.
const { join } = require('node:path');
const { buildSync } = require('esbuild');

const folder = join(module.path, '../../node_modules/.cache/firebase');

/** Puts together what `sdk.ts` uses, and tells the file. */
exports.bundleFirebase = () => {
  buildSync({
    entryPoints: [join(module.path, '../../app/platform/cloud/firebase/sdk.ts')],
    outdir: folder,
    bundle: true,
    splitting: true,
    format: 'esm',
    platform: 'browser',
    target: 'es2020',
    tsconfigRaw: {},
  });
  return join(folder, 'sdk.js');
};
