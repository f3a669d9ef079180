import { mkdtempSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { deleteApp, getApp } from 'firebase/app';
import { getAuth } from 'firebase/auth';
import { disableNetwork, enableNetwork, getFirestore, setLogLevel } from 'firebase/firestore';
import { createAccountService } from '../../../../local-cloud/accountService';
import { accountsAddress, asOffice } from '../../../../local-cloud/emulators';
import { createSchoolServer } from '../../../../local-cloud/server';
import { askAgainWhenGarbled } from '../../../../phone/firebase/garbled';
import { lineTo } from '../../../../phone/firebase/line';
import { createStorage } from '../../storage/memory';
import { createFirebaseCloud } from '../firebase/client';
import { createDevice, type Device, school } from '../memory';
import type { LocalFile } from '../types';

export { until } from '../until';

const projectId = process.env.GCLOUD_PROJECT;
const auth = process.env.FIREBASE_AUTH_EMULATOR_HOST;
const documents = process.env.FIRESTORE_EMULATOR_HOST;
const files = process.env.FIREBASE_STORAGE_EMULATOR_HOST;
const presence = process.env.FIREBASE_DATABASE_EMULATOR_HOST;

interface TestDevice extends Device {
  /** The proof of who is signed in lasts an hour. Then the library asks for another one. */
  passHour(): Promise<void>;
  /** Closes the app and opens it again. */
  restart(): Promise<void>;
}

// The library warns of each write that the server refuses, and some cases want a refusal.
setLogLevel('error');
let devices = 0;
/** The device that came back online last. */
let returned: string | undefined;
function createFirebaseDevice(
  emulators: Record<'auth' | 'documents' | 'files' | 'presence', string>,
  name = `device-${++devices}`,
  storage = createStorage(),
): TestDevice {
  const line = lineTo(emulators);
  const project = {
    projectId,
    apiKey: 'any',
    storageBucket: `${projectId}.appspot.com`,
    databaseURL: `https://${projectId}.firebaseio.com`,
    name,
    emulators: line.emulators,
  };
  return {
    ...createFirebaseCloud(project, storage),
    async setLine(open) {
      returned = open ? name : undefined;
      line.setOpen(open);
      await (open ? enableNetwork : disableNetwork)(getFirestore(getApp(name)));
    },
    slowDown: line.slowDown,
    async passHour() {
      const { currentUser } = getAuth(getApp(name));
      await currentUser?.getIdToken(true).catch(() => {});
    },
    async restart() {
      await deleteApp(getApp(name));
      Object.assign(this, createFirebaseDevice(emulators, name, storage));
    },
  };
}

askAgainWhenGarbled(() => (returned ? getFirestore(getApp(returned)) : undefined));

// The queries of these cases are made for the tests alone, so they need no entry in the index file.
school.checkIndex = () => {};

// Files have addresses, so the local cloud needs a real server for them.
const folder = mkdtempSync(join(tmpdir(), 'files-'));
const server = createSchoolServer(school, { pages: folder, files: folder });
server.keepAliveTimeout = 1;
const { port } = server.listen(0).unref().address() as AddressInfo;
const address = `http://127.0.0.1:${port}`;

async function upload(path: string, { uri, type }: LocalFile, onProgress?: (part: number) => void) {
  const body = await (await fetch(uri)).blob();
  const headers = { 'Content-Type': type ?? body.type };
  await fetch(`${address}/files/${encodeURIComponent(path)}`, { method: 'PUT', body, headers });
  onProgress?.(1);
}

const createLocalDevice = (storage = createStorage()): TestDevice => ({
  ...createDevice(school, storage, { address, upload }),
  async restart() {
    Object.assign(this, createLocalDevice(storage));
  },
  // Here devices hear at once of what happens to their account.
  passHour: async () => {},
});

/** Closes an account, as the school's office does. */
type Close = (uid: string) => Promise<unknown>;
const closeLocal: Close = async (uid) => {
  const account = school.accounts.all().find((other) => other.uid === uid);
  school.change({ accounts: { [uid]: { email: '', uid, ...account, disabled: true } } });
};

const clouds: [string, () => TestDevice, Close][] = [['the local cloud', () => createLocalDevice(), closeLocal]];
if (auth && documents && files && presence) {
  const service = createAccountService(auth, () => school.faults.accounts);
  const { port: door } = service.listen(0).unref().address() as AddressInfo;
  const emulators = { auth: `127.0.0.1:${door}`, documents, files, presence };
  const close: Close = (localId) => asOffice('POST', `${accountsAddress}:update`, { localId, disableUser: true });
  clouds.push(['Firebase', () => createFirebaseDevice(emulators), close]);
}

/** Runs the cases on every cloud that is there, each with two devices. */
export const onEachCloud = (cases: (teacher: TestDevice, student: TestDevice, close: Close) => void) =>
  describe.each(clouds)('%s', (_name, create, close) => cases(create(), create(), close));

/** Part of the names of all documents and accounts, so that what an earlier run left behind does no harm. */
export const run = Date.now().toString(36) + process.env.JEST_WORKER_ID;
