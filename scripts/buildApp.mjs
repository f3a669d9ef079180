import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { mkdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { compressTexts, filesIn } from './compress.mjs';
import { writeLicences } from './licences.mjs';
import { cutSharedCode } from './bundler/sharedCode.mjs';
import { shrinkTabIcon } from './bundler/tabIcon.mjs';
import { writeFonts } from './bundler/webFonts.mjs';

async function stateOfSources() {
  const hash = createHash('sha1');
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
  hash.update(JSON.stringify(settings.sort()));
  const files = [
    ...(process.env.EXPO_NO_DOTENV ? [] : ['.env', '.env.local']),
    'app.json',
    'app.config.js',
    'metro.config.js',
    'package-lock.json',
    ...(await filesIn('public')),
    ...(await filesIn('scripts/bundler')),
    ...(await filesIn('app')),
  ];
  for (const file of files.sort()) hash.update(file).update(await readFile(file).catch(() => ''));
  return hash.digest('hex');
}

/** The bundler prints the names of some hundred files, which are only shown when it fails. */
function bundle(args, settings) {
  const bundler = spawn('npx', ['expo', ...args], { env: { ...process.env, ...settings } });
  let said = '';
  for (const stream of [bundler.stdout, bundler.stderr]) stream.on('data', (text) => (said += text));
  return new Promise((resolve, reject) =>
    bundler.on('error', reject).on('close', (code) => (code ? reject(new Error(said)) : resolve())),
  );
}

/** The names of files end in a hash of 32 letters. The first page lists hundreds of them, so they are cut to 8. */
async function shortenNames(folder) {
  const shorten = (text) => text.replace(/(?<=[-.][0-9a-f]{8})[0-9a-f]{24}(?=[.@])/g, '');
  for (const file of await filesIn(folder)) {
    if (/\.(js|html)$/.test(file)) await writeFile(file, shorten(await readFile(file, 'utf8')));
    await rename(file, join(dirname(file), shorten(basename(file))));
  }
}

/** Builds something into the folder, unless an up-to-date build is there already. */
async function unlessBuilt(folder, build) {
  const state = await stateOfSources();
  const built = join(folder, '.sources');
  if (state === (await readFile(built, 'utf8').catch(() => ''))) return;
  console.log(`Building the app into ${folder} …`);
  await rm(built, { force: true });
  await build();
  await writeFile(built, state);
}

/** Builds the app for browsers. */
export const buildApp = (folder) =>
  unlessBuilt(folder, async () => {
    await writeFonts('dist-fonts');
    await bundle(['export', '--output-dir', folder, '--platform', 'web'], { WEB_FONTS: 'dist-fonts' });
    await cutSharedCode(folder);
    await shortenNames(folder);
    await shrinkTabIcon(join(folder, 'favicon.ico'));
    await writeLicences(folder);
    await compressTexts(folder);
  });

/** Makes what Gradle and Xcode put into the app of a phone: its script, and its files in the folder `res`. */
export const buildForPhone = (folder, system) =>
  unlessBuilt(folder, async () => {
    await mkdir(folder, { recursive: true });
    const places = ['--bundle-output', join(folder, 'index.bundle'), '--assets-dest', join(folder, 'res')];
    const readable = ['--dev', 'false', '--minify', 'false', '--bytecode', 'false'];
    const { main } = JSON.parse(await readFile('package.json', 'utf8'));
    await bundle(['export:embed', '--platform', system, '--entry-file', main, ...readable, ...places]);
  });
