import { FetchProvider } from '@firebase/auth/internal';
import { deleteApp, type FirebaseApp, type FirebaseOptions, initializeApp } from 'firebase/app';
import { type Auth, connectAuthEmulator, inMemoryPersistence, initializeAuth } from 'firebase/auth';
import { connectDatabaseEmulator, type Database, getDatabase } from 'firebase/database';
import {
  connectFirestoreEmulator,
  disableNetwork,
  enableNetwork,
  type Firestore,
  initializeFirestore,
  memoryLocalCache,
  memoryLruGarbageCollector,
} from 'firebase/firestore';
import { connectStorageEmulator, type FirebaseStorage, getStorage } from 'firebase/storage';
import { askForAccounts } from '../../app/platform/cloud/firebase/accountService';
import type { Project } from '../../app/platform/cloud/firebase/project';
import { Connection } from './connection';

/** Where Firebase's emulators answer, each with its host and port. */
export type Emulators = NonNullable<Project['emulators']>;

const hostAndPort = (address: string): [string, number] => {
  const [host = '', port] = address.split(':');
  return [host, Number(port)];
};

// Phones keep people signed in while the account service is busy. The library for browsers does so only with this.
FetchProvider.initialize(askForAccounts, Headers, Response);

/** A Firebase app on a phone, with all that the phone keeps of it. */
export class NativeApp {
  private readonly app: FirebaseApp;
  readonly auth: Auth;
  readonly files: FirebaseStorage;
  private opened?: Firestore;
  private presence?: { readonly database: Database; readonly connection: Connection };

  constructor(
    name: string,
    readonly options: FirebaseOptions,
    private readonly emulators: Emulators,
  ) {
    this.app = initializeApp(options, name);
    this.auth = initializeAuth(this.app, { persistence: inMemoryPersistence });
    connectAuthEmulator(this.auth, `http://${emulators.auth}`, { disableWarnings: true });
    this.files = getStorage(this.app);
    connectStorageEmulator(this.files, ...hostAndPort(emulators.files));
  }

  /** Unlike in a browser without storage, what was read once stays here when nothing watches it any more. */
  get documents(): Firestore {
    if (this.opened) return this.opened;
    const localCache = memoryLocalCache({ garbageCollector: memoryLruGarbageCollector() });
    this.opened = initializeFirestore(this.app, { localCache });
    connectFirestoreEmulator(this.opened, ...hostAndPort(this.emulators.documents));
    return this.opened;
  }

  get areDocumentsOpen() {
    return !!this.opened;
  }

  async reconnect() {
    await Promise.all([disableNetwork(this.documents), enableNetwork(this.documents)]);
  }

  /** The documents open again when they are next used. */
  closeDocuments() {
    this.opened = undefined;
  }

  presenceAt(address: string) {
    if (this.presence) return this.presence;
    const database = getDatabase(this.app, address);
    connectDatabaseEmulator(database, ...hostAndPort(this.emulators.presence));
    return (this.presence = { database, connection: new Connection(database, this.emulators.presence) });
  }

  /** Takes the phone off the emulators for good. */
  close() {
    this.presence?.connection.goOffline();
    return deleteApp(this.app);
  }
}

/** The apps by the names that the library's JavaScript half has for them. */
export type Apps = ReadonlyMap<string, NativeApp>;

export function appIn(apps: Apps, name: string) {
  const app = apps.get(name);
  if (!app) throw new Error(`There is no Firebase app ${name}.`);
  return app;
}

/** The JavaScript half, which the native one serves until the app ends. */
export interface Script {
  /** Tells it of something that it has not asked for. */
  tell(event: string, body: object): void;
  onEnd(act: () => void): void;
}
