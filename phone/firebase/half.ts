import { createAccounts } from './accounts';
import type { Apps, Script } from './apps';
import { createDocuments } from './documents';
import { createFiles } from './files';
import { messages } from './messages';
import { createPresence } from './presence';
import { createTransactions } from './transactions';

export type System = 'android' | 'ios';

/**
 * The native half of the phones' Firebase library. It does on the emulators what the library's Java and Objective-C do
 * on Firebase, also where these differ from the library for browsers. A phone has a new one at each start of the app.
 */
export const createNativeHalf = (system: System, apps: Apps, script: Script) => ({
  RNFBAppModule: {
    get NATIVE_FIREBASE_APPS() {
      return [...apps].map(([name, { options }]) => ({ appConfig: { name }, options }));
    },
    FIREBASE_RAW_JSON: '{}',
    eventsNotifyReady() {},
    eventsAddListener() {},
    eventsRemoveListener() {},
  },
  ...createAccounts(apps, script),
  ...createDocuments(apps, script, system),
  ...createTransactions(apps, script, system),
  ...createPresence(apps, script),
  ...createFiles(apps, script),
  ...messages,
});
