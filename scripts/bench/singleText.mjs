// Builds a page with a single text, by the same tools as the app. No page of this kind can be faster.
import { execFileSync } from 'node:child_process';
import { cp, mkdir, rm, symlink, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { compressTexts } from '../compress.mjs';

const files = {
  'package.json': JSON.stringify({ name: 'single-text', main: 'index.js' }),
  'app.json': JSON.stringify({ expo: { name: 'text', slug: 'text', web: { bundler: 'metro', output: 'single' } } }),
  'metro.config.js': `
    const { getDefaultConfig } = require('expo/metro-config');
    module.exports = { ...getDefaultConfig(__dirname), watchFolders: [${JSON.stringify(resolve('.'))}] };`,
  'index.js': `
    import { registerRootComponent } from 'expo';
    import { createElement } from 'react';
    import { Text } from 'react-native';
    registerRootComponent(() => createElement(Text, null, 'Ready'));`,
};

/** The folder of the built page. */
export async function buildSingleText(folder) {
  await rm(folder, { recursive: true, force: true });
  await mkdir(folder, { recursive: true });
  await Promise.all(Object.entries(files).map(([name, text]) => writeFile(join(folder, name), text)));
  await symlink(resolve('node_modules'), join(folder, 'node_modules'));
  await cp('tsconfig.json', join(folder, 'tsconfig.json'));
  execFileSync('npx', ['expo', 'export', '--platform', 'web'], { cwd: folder, stdio: 'pipe' });
  await compressTexts(join(folder, 'dist'));
  return join(folder, 'dist');
}
