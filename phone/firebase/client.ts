import { createFirebaseCloud as create } from '@/platform/cloud/firebase/client';
import type { Project } from '@/platform/cloud/firebase/project';
import type { Storage } from '@/platform/storage/types';
import { NativeApp } from './apps';
import { apps, NativeModules } from './reactNative';

/** The cloud as a phone has it. The project comes from a file that is built in, which may lack the database's address. */
export function createFirebaseCloud({ emulators, ...project }: Project, storage: Storage) {
  const { name = '', databaseURL: _missing, ...built } = project;
  const isRestart = apps.has(name);
  if (emulators) apps.set(name, new NativeApp(name, built, emulators));
  // On a phone the library's JavaScript would start anew too, and ask for this.
  if (isRestart) NativeModules.RNFBAuthModule.addAuthStateListener(name);
  return create(project, storage);
}
