import { initializeApp } from 'firebase/app';
import { connectFirestoreEmulator, initializeFirestore } from 'firebase/firestore';
import { createDocuments } from '../app/platform/cloud/firebase/documents';
import type { Sdk } from '../app/platform/cloud/firebase/project';
import * as sdk from '../app/platform/cloud/firebase/sdk';
import { lazily } from '../app/platform/cloud/firebase/lazily';
import type { Documents, Fields, Write } from '../app/platform/cloud/types';
import { createStorage } from '../app/platform/storage/memory';
import type { Changes } from './put';

/** Where Firebase's emulators answer; empty without them. */
export const emulators = {
  auth: process.env.FIREBASE_AUTH_EMULATOR_HOST ?? '',
  documents: process.env.FIRESTORE_EMULATOR_HOST ?? '',
  files: process.env.FIREBASE_STORAGE_EMULATOR_HOST ?? '',
  presence: process.env.FIREBASE_DATABASE_EMULATOR_HOST ?? '',
};

/** Who reads and writes: an account, or the school's office, which no rule holds back. */
type Person = { readonly sub: string; readonly email: string } | 'owner' | null;

let devices = 0;

/** The documents of a project on Firebase's emulator, as this person reaches them. */
export function documentsFor(person: Person, projectId: string): Documents {
  const app = initializeApp({ projectId, apiKey: 'any' }, `emulated-${++devices}`);
  const documents = initializeFirestore(app, {});
  const [host = '', port] = emulators.documents.split(':');
  connectFirestoreEmulator(documents, host, Number(port), person ? { mockUserToken: person } : {});
  const account = { auth: {}, onAuthStateChanged: () => () => {} };
  return createDocuments(
    lazily(async () => ({ ...sdk, ...account, app, documents }) as unknown as Sdk),
    createStorage(),
  );
}

export async function asOffice(method: string, address: string, body?: object) {
  const answer = await fetch(`http://${address}`, {
    method,
    headers: { Authorization: 'Bearer owner', 'Content-Type': 'application/json' },
    body: body && JSON.stringify(body),
  });
  if (!answer.ok) throw new Error(await answer.text());
}

const accountsOf = `projects/${process.env.GCLOUD_PROJECT}/accounts`;
/** Signing in knows no other project than the one that the emulators were started for. */
export const accountsAddress = `${emulators.auth}/identitytoolkit.googleapis.com/v1/${accountsOf}`;

/** Puts these accounts in the place of all others. */
export async function putAccounts(accounts: readonly { readonly uid: string }[]) {
  await asOffice('DELETE', `${emulators.auth}/emulator/v1/${accountsOf}`);
  for (const { uid, ...account } of accounts) await asOffice('POST', accountsAddress, { localId: uid, ...account });
}

export const setRules = (projectId: string, content: string) =>
  asOffice('PUT', `${emulators.documents}/emulator/v1/projects/${projectId}:securityRules`, {
    rules: { files: [{ content }] },
  });

/** Lays out a whole school, in batches as large as Firebase takes them. */
export async function putDocuments(office: Documents, documents: Changes<Fields>) {
  const writes = Object.entries(documents).map(([$ref, fields]): Write =>
    fields ? { set: { $ref }, fields } : { delete: { $ref } },
  );
  for (let start = 0; start < writes.length; start += 500) await office.send(...writes.slice(start, start + 500));
}
