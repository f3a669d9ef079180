import type { FirebaseOptions } from 'firebase/app';
import { lazily, type With } from './lazily';

export interface Project extends FirebaseOptions {
  /** Tells several devices in one program apart. */
  readonly name?: string;
  readonly emulators?: {
    readonly auth: string;
    readonly documents: string;
    readonly files: string;
    readonly presence: string;
  };
}

async function open(project: Project) {
  // No page can do without it. Fetched by itself, it would only come later.
  // eslint-disable-next-line @typescript-eslint/no-require-imports
  const sdk = require('./sdk') as typeof import('./sdk');
  return { ...sdk, ...(await sdk.openProject(project)), project };
}

export type Sdk = Awaited<ReturnType<typeof open>>;
export type WithSdk = With<Sdk>;

export const openLazily = (project: Project): WithSdk => lazily(() => open(project));
