// Settings of a Firebase project that does not exist. With them the app is built like that of a real school, but can't
// connect.
import './localSettings.mjs';
import { readFileSync } from 'node:fs';

const nowhere = '127.0.0.1:9';
const [needed] = readFileSync('.env.example', 'utf8').split('# May stay empty');
for (const [name] of needed.matchAll(/^EXPO_PUBLIC_\w+/gm)) process.env[name] ||= `http://${nowhere}/`;
const emulators = { auth: nowhere, documents: nowhere, files: nowhere, presence: nowhere };
Object.assign(process.env, {
  EXPO_PUBLIC_FIREBASE: JSON.stringify({ apiKey: 'none', projectId: 'demo-school', emulators }),
  EXPO_PUBLIC_MAIL_DOMAIN: '@school.example',
});
