// Fails when imports run in a circle. Then a module may be used before it is complete, which depends on where the app
// starts. Imports of types and `import()` are no part of a circle.
import { readdirSync } from 'node:fs';
import { build } from 'esbuild';

const files = readdirSync('app', { recursive: true }).filter((name) => /\.tsx?$/.test(name));
const { metafile } = await build({
  stdin: { contents: files.map((name) => `import './${name}';`).join('\n'), resolveDir: 'app' },
  bundle: true,
  write: false,
  metafile: true,
  packages: 'external',
  external: ['*.png', '*.jpg', '*.svg', '*.ttf', '*.mp3', '*.json', '*.lottie'],
  logLevel: 'error',
});

const done = new Set();

/** Follows the imports of the last file on the way there, and returns the first circle that it finds. */
function circleFrom(way) {
  const file = way.at(-1);
  if (way.indexOf(file) < way.length - 1) return way.slice(way.indexOf(file));
  if (done.has(file)) return null;
  for (const { path, kind, external } of metafile.inputs[file].imports) {
    const circle = !external && kind === 'import-statement' && circleFrom([...way, path]);
    if (circle) return circle;
  }
  done.add(file);
  return null;
}

for (const file of Object.keys(metafile.inputs)) {
  const circle = circleFrom([file]);
  if (!circle) continue;
  console.error(`These files import each other in a circle:\n${circle.join('\n')}`);
  process.exit(1);
}
