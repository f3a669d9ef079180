import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import appConfig from '../app.config.js';

const namesIn = (file: string) => [...new Set(readFileSync(file, 'utf8').match(/\bEXPO_PUBLIC_\w+/g))].sort();

test('each setting is explained to whoever builds the app for a school', () => {
  expect(namesIn('.env.example')).toEqual(namesIn('app/settings.ts'));
});

test('a build for Firebase stops, and names what was left empty', () => {
  const build = () => appConfig({ config: { plugins: [] } });
  const names = namesIn('.env.example');
  Object.assign(process.env, { EXPO_PUBLIC_FIREBASE: '{}', EXPO_PUBLIC_MAIL_DOMAIN: '@school.example' });
  try {
    expect(build).toThrow(/needs EXPO_PUBLIC_SCHOOL, EXPO_PUBLIC_DEFAULT_PASSWORD, .*EXPO_PUBLIC_VIDEO_SITE/);
    Object.assign(process.env, Object.fromEntries(names.map((name) => [name, '{}'])), {
      EXPO_PUBLIC_SCHOOL: 'lrd_school',
    });
    expect(build).not.toThrow();
    const project = { apiKey: 'key', projectId: 'school', storageBucket: 'school.example' };
    process.env.EXPO_PUBLIC_FIREBASE = JSON.stringify(project);
    expect(build).toThrow(/EXPO_PUBLIC_FIREBASE has no databaseURL/);
    process.env.EXPO_PUBLIC_FIREBASE = JSON.stringify({ ...project, databaseURL: 'https://school.example' });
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

test('the phone app asks for what it uses, and nothing of it runs while it is closed', () => {
  const env = { ...process.env, EXPO_NO_DOTENV: '1', EXPO_OFFLINE: '1', EXPO_PUBLIC_SCHOOL: 'zent_school' };
  const config = execFileSync('npx', ['expo', 'config', '--type', 'introspect', '--json'], { env, encoding: 'utf8' });
  const { android, ios } = JSON.parse(config)._internal.modResults;

  // Packages add to these by themselves, and the stores refuse an app that names what it does not need.
  const asked: { $: Record<string, string> }[] = android.manifest.manifest['uses-permission'];
  const kept = asked
    .filter(({ $ }) => $['tools:node'] !== 'remove')
    .map(({ $ }) => $['android:name']?.split('.').pop());
  expect(kept.sort()).toEqual([
    'ACCESS_COARSE_LOCATION',
    'ACCESS_FINE_LOCATION',
    'CAMERA',
    'INTERNET',
    'MODIFY_AUDIO_SETTINGS',
    'READ_EXTERNAL_STORAGE',
    'RECORD_AUDIO',
    'VIBRATE',
    'WRITE_EXTERNAL_STORAGE',
  ]);
  expect(android.manifest.manifest.application[0].service).toBeUndefined();
  expect(ios.infoPlist.UIBackgroundModes).toBeUndefined();
  // An iPhone closes an app that does one of these without a sentence for it.
  const sentences = Object.keys(ios.infoPlist).filter((name) => name.endsWith('UsageDescription'));
  expect(sentences.map((name) => name.slice(2, -16)).sort()).toEqual([
    'Camera',
    'LocationWhenInUse',
    'Microphone',
    'PhotoLibrary',
    'PhotoLibraryAdd',
    'SpeechRecognition',
  ]);
});

test('each version of the phone app has a higher number than the one before', () => {
  const numbers = ['0.1.0', '0.1.1', '0.2.0', '0.10.0', '1.0.0', '1.0.12'].map((version) => {
    jest.resetModules();
    jest.doMock('../app.json', () => ({ expo: { version } }));
    const { android, ios } = jest.requireActual<typeof appConfig>('../app.config.js')({ config: { plugins: [] } });
    expect(ios?.buildNumber).toBe(`${android?.versionCode}`);
    return android?.versionCode ?? 0;
  });
  expect(numbers).toEqual([...new Set(numbers)].sort((one, other) => one - other));
});

test('a build stops for a school that is misspelt, or whose icon is missing', () => {
  jest.resetModules();
  jest.doMock('./foundation/schoolNames.json', () => ({ new_school: 'New School' }));
  const ofSchools = jest.requireActual<typeof appConfig>('../app.config.js');
  const build = (school: string) => () => {
    process.env.EXPO_PUBLIC_SCHOOL = school;
    return ofSchools({ config: { plugins: [] } });
  };
  expect(build('old_school')).toThrow('There is no school “old_school”. EXPO_PUBLIC_SCHOOL may be new_school.');
  expect(build('new_school')).toThrow(/app-icon\/new_school: icon.png, favicon.png, .*adaptive-monochrome.png/);
});
