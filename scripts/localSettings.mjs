// Everything that runs on the local cloud has to import this first. It only keeps the school's name from the settings:
// with the others, the app and its tests would reach the real school.
import { existsSync, readFileSync } from 'node:fs';
import { parseEnv } from 'node:util';

const files = ['.env', '.env.local'].filter(existsSync).map((file) => parseEnv(readFileSync(file, 'utf8')));
const school = Object.assign({}, ...files, process.env).EXPO_PUBLIC_SCHOOL || 'lrd_school';
for (const name of Object.keys(process.env)) if (name.startsWith('EXPO_PUBLIC_')) delete process.env[name];
// Otherwise Expo would read the files itself, and report each build to its makers.
Object.assign(process.env, { EXPO_PUBLIC_SCHOOL: school, EXPO_NO_DOTENV: '1', EXPO_NO_TELEMETRY: '1' });

/** The folder for this school's app on the local cloud. `dist` is only for the real school. */
export const localPages = `dist-${school}`;
