import type { FirebaseOptions } from 'firebase/app';
import { lazily, type With } from './lazily';

export interface Project extends FirebaseOptions {
  /** For tests, which run several devices in one program. */
  readonly name?: string;
  readonly emulators?: {
    readonly auth: string;
    readonly documents: string;
    readonly files: string;
    readonly presence: string;
  };
}

async function open(project: Project) {
  // Every page needs this library. As an `import()` it would be a file of its own and arrive later.
  // eslint-disable-next-line @typescript-eslint/no-require-imports
  const sdk = require('./sdk') as typeof import('./sdk');
  return { ...sdk, ...(await sdk.openProject(project)), project };
}

export type Sdk = Awaited<ReturnType<typeof open>>;
export type WithSdk = With<Sdk>;

export const openLazily = (project: Project): WithSdk => lazily(() => open(project));
