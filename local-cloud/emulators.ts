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

export async function setRules(projectId: string, content: string) {
  const answer = await fetch(`http://${emulators.documents}/emulator/v1/projects/${projectId}:securityRules`, {
    method: 'PUT',
    body: JSON.stringify({ rules: { files: [{ content }] } }),
  });
  if (!answer.ok) throw new Error(await answer.text());
}

/** Lays out a whole school, in batches as large as Firebase takes them. */
export async function putDocuments(office: Documents, documents: Changes<Fields>) {
  const writes = Object.entries(documents).map(([$ref, fields]): Write =>
    fields ? { set: { $ref }, fields } : { delete: { $ref } },
  );
  for (let start = 0; start < writes.length; start += 500) await office.send(...writes.slice(start, start + 500));
}
