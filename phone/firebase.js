// The phone's half of Firebase. It keeps nothing, but takes each call only as the library's own Java sources do.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

function* filesIn(folder) {
  for (const entry of existsSync(folder) ? readdirSync(folder, { withFileTypes: true }) : []) {
    const place = path.join(folder, entry.name);
    if (entry.isDirectory()) yield* filesIn(place);
    else if (entry.name.endsWith('.java')) yield place;
  }
}

/** For each module its methods: names, arguments, and whether they give a promise. */
function modulesIn(packages) {
  const root = path.join(packages, '@react-native-firebase');
  const found = new Map();
  for (const part of readdirSync(root))
    for (const file of filesIn(path.join(root, part, 'android/src'))) {
      const text = readFileSync(file, 'utf8');
      const methods = [...text.matchAll(/@ReactMethod[^\n]*\n\s*(?:public|private)\s+\S+\s+(\w+)\(([^)]*)\)/g)].map(
        ([, name, args]) => ({
          name,
          args: args
            .split(',')
            .map((one) => one.trim())
            .filter((one) => one && !/Promise/.test(one)),
          isPromise: /Promise/.test(args),
        }),
      );
      const name = /(?:SERVICE_NAME|TAG|NAME)\s*=\s*"(\w+)"/.exec(text)?.[1];
      if (methods.length) found.set(`RNFB${name}Module`, methods);
    }
  return found;
}

const APP = '[DEFAULT]';
const constants = {
  RNFBAppModule: {
    NATIVE_FIREBASE_APPS: [
      {
        appConfig: { name: APP, automaticDataCollectionEnabled: true },
        options: {
          projectId: 'demo-school',
          apiKey: 'any',
          appId: '1:1:android:1',
          storageBucket: 'demo-school.appspot.com',
          databaseURL: 'https://demo-school.firebaseio.com',
          messagingSenderId: '1',
          gaTrackingId: '',
        },
      },
    ],
    FIREBASE_RAW_JSON: '{}',
  },
  RNFBAuthModule: { APP_LANGUAGE: { [APP]: 'en' }, APP_USER: {} },
  RNFBMessagingModule: {
    isAutoInitEnabled: true,
    isDeliveryMetricsExportToBigQueryEnabled: false,
    isNotificationDelegationEnabled: false,
  },
};

/** From now on the phone has Firebase's modules. Gives a map of what is called. */
export function withFirebase(phone) {
  const known = modulesIn(phone.packages);
  const called = new Map();
  const user = {
    uid: 'guest',
    email: 'guest@school.test',
    emailVerified: false,
    isAnonymous: false,
    providerData: [],
    providerId: 'firebase',
    metadata: { creationTime: 1, lastSignInTime: 1 },
    multiFactor: { enrolledFactors: [] },
  };
  const tell = (name, body) => setTimeout(() => phone.emit(`rnfb_${name}`, body), 20);
  const signIn = (appName) => {
    tell('auth_state_changed', { appName, user });
    return { user, additionalUserInfo: { isNewUser: false } };
  };
  const does = {
    addAuthStateListener: (appName) => tell('auth_state_changed', { appName, user: null }),
    signInWithEmailAndPassword: signIn,
    createUserWithEmailAndPassword: signIn,
    getIdToken: () => 'token',
    getToken: () => 'token',
    hasPermission: () => 1,
    metaGetAll: () => ({}),
    jsonGetAll: () => ({}),
    preferencesGetAll: () => ({}),
  };
  phone.moreModules = (name) => {
    if (!known.has(name)) return undefined;
    const module = { ...constants[name] };
    for (const { name: method, args, isPromise } of known.get(name))
      module[method] = (...given) => {
        called.set(`${name}.${method}`, given);
        if (given.length !== args.length)
          phone.fail(
            'firebase call',
            new Error(`${name}.${method} takes ${args.length} arguments (${args.join(', ')}), and got ${given.length}`),
          );
        if (!isPromise) return void does[method]?.(...given);
        if (does[method]) return Promise.resolve(does[method](...given));
        if (/^(documentGet|collectionGet|once)$/.test(method))
          return Promise.reject(
            Object.assign(new Error('offline'), {
              code: 'unavailable',
              userInfo: { code: 'unavailable', message: 'offline' },
            }),
          );
        return Promise.resolve(null);
      };
    return module;
  };
  return called;
}
