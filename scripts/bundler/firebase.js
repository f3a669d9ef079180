// Metro bundles whole libraries. Every page needs Firebase, but the app does not use a fifth of it.
const { join } = require('node:path');
const { buildSync } = require('esbuild');

const folder = join(module.path, '../../node_modules/.cache/firebase');

/** Bundles what `sdk.ts` uses, and returns the path of the file. */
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
