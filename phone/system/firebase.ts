/*
 * Builds Firebase's native modules from the Java sources in `node_modules`, so it has to run in
 * the folder that holds them. Each method found there is noted when called, has its number of
 * arguments checked, and then gives the answer from `played`, or a promise of null if there is
 * none. Signing in returns the guest at once and tells the listeners of the new user a turn later.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Device } from './Device';
import type { Acts } from './engine';

/**
 * Expects the method on the line after the annotation, as modifier, type and name. `[^)]*` also
 * matches line breaks, so a long parameter list may span several lines.
 */
const METHOD = /@ReactMethod[^\n]*\n\s*\w+ \S+ (\w+)\(([^)]*)\)/g;

/** The methods of each module of Firebase's library, with their parameters, as its own Java defines them for Android. */
function firebaseMethods() {
  const folder = 'node_modules/@react-native-firebase';
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((file) => file.endsWith('.java'));
  return files.flatMap((file) => {
    const source = readFileSync(join(folder, file), 'utf8');
    const name = /(?:SERVICE_NAME|TAG|NAME)\s*=\s*"(\w+)"/.exec(source)?.[1];
    const methods = [...source.matchAll(METHOD)].map(([, method = '', all = '']) => {
      // The promise is left out because JavaScript doesn't pass it: 'String email, Promise
      // promise' gives ['String email']. Splitting an empty list gives one empty string, which the
      // filter drops.
      const parameters = all.split(',').map((one) => one.trim());
      return { method, parameters: parameters.filter((one) => one && !one.includes('Promise ')) };
    });
    return methods.length ? [{ name: `RNFB${name}Module`, methods }] : [];
  });
}

const APP = '[DEFAULT]';
const USER = { uid: 'guest', email: 'guest@school.test', providerData: [], metadata: {}, multiFactor: {} };

/** The phone's half of Firebase for somebody who only signs in as a guest. It notes what is called in `done`. */
export function quietFirebase(device: Device): Record<string, Acts> {
  const tellUser = (user: object | null) => device.emit('rnfb_auth_state_changed', { appName: APP, user });
  const played: Acts = {
    NATIVE_FIREBASE_APPS: [{ appConfig: { name: APP }, options: { projectId: 'demo-school' } }],
    FIREBASE_RAW_JSON: '{}',
    APP_LANGUAGE: {},
    APP_USER: {},
    // A new listener first hears that nobody is signed in.
    addAuthStateListener: () => device.engine.later(() => tellUser(null)),
    async signInWithEmailAndPassword() {
      device.engine.later(() => tellUser(USER));
      return { user: USER, additionalUserInfo: {} };
    },
  };
  const modules = firebaseMethods().map(({ name, methods }) => {
    // Each module gets its own copy, as the loop below replaces methods in it.
    const acts: Acts = { ...played };
    for (const { method, parameters } of methods)
      acts[method] = (...args: readonly unknown[]) => {
        device.done.push(`${name}.${method}`);
        // Only the number is compared, not the types.
        if (args.length !== parameters.length)
          device.fail(`${name}.${method} takes (${parameters.join(', ')}), and got ${JSON.stringify(args)}`);
        // Looks in `played` and not in `acts`, where this very function stands and would call
        // itself.
        return played[method] ? played[method](...args) : Promise.resolve(null);
      };
    return [name, acts] as const;
  });
  return Object.fromEntries(modules);
}
