import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import appConfig from '../app.config.js';

const namesIn = (file: string) => [...new Set(readFileSync(file, 'utf8').match(/\bEXPO_PUBLIC_\w+/g))].sort();

test('each setting is explained to whoever builds the app for a school', () => {
  expect(namesIn('.env.example')).toEqual(namesIn('app/settings.ts'));
});

test('a build for Firebase stops, and names the settings that were left empty', () => {
  const build = () => appConfig({ config: { plugins: [] } });
  const names = namesIn('.env.example');
  Object.assign(process.env, { EXPO_PUBLIC_FIREBASE: '{}', EXPO_PUBLIC_MAIL_DOMAIN: '@school.example' });
  try {
    expect(build).toThrow(/needs EXPO_PUBLIC_SCHOOL, EXPO_PUBLIC_DEFAULT_PASSWORD, .*EXPO_PUBLIC_VIDEO_SITE/);
    Object.assign(process.env, Object.fromEntries(names.map((name) => [name, '{}'])), {
      EXPO_PUBLIC_SCHOOL: 'lrd_school',
    });
    expect(build).not.toThrow();
  } finally {
    for (const name of names) delete process.env[name];
  }
});

test('what runs on the local cloud takes only the school from the settings of the school’s own builds', () => {
  const folder = mkdtempSync(join(tmpdir(), 'settings-'));
  writeFileSync(join(folder, '.env'), 'EXPO_PUBLIC_SCHOOL=zent_school\nEXPO_PUBLIC_FIREBASE={"projectId":"real"}\n');
  const print = `import(${JSON.stringify(resolve('scripts/localSettings.mjs'))})
    .then(() => console.log(Object.entries(process.env).filter(([name]) => /^EXPO_PUBLIC/.test(name)).join()))`;
  const settings = execFileSync(process.execPath, ['-e', print], {
    cwd: folder,
    env: { ...process.env, EXPO_PUBLIC_MAIL_DOMAIN: '@real.example' },
    encoding: 'utf8',
  });
  expect(settings.trim()).toBe('EXPO_PUBLIC_SCHOOL,zent_school');
});
