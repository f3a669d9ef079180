// Whatever runs on the local cloud imports this first: of the settings only the school stays. The others belong to the
// school's own builds, and with them the app and its tests would reach the real school.
import { existsSync, readFileSync } from 'node:fs';
import { parseEnv } from 'node:util';

const files = ['.env', '.env.local'].filter(existsSync).map((file) => parseEnv(readFileSync(file, 'utf8')));
const school = Object.assign({}, ...files, process.env).EXPO_PUBLIC_SCHOOL || 'lrd_school';
for (const name of Object.keys(process.env)) if (name.startsWith('EXPO_PUBLIC_')) delete process.env[name];
// Expo would read the files by itself, and tell its makers of each build.
Object.assign(process.env, { EXPO_PUBLIC_SCHOOL: school, EXPO_NO_DOTENV: '1', EXPO_NO_TELEMETRY: '1' });

/** Where the app of this school is built for the local cloud: apart from `dist`, which goes to the real school. */
export const localPages = `dist-${school}`;
