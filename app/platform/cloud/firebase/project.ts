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
  const sdk = await import('./sdk');
  return { ...sdk, ...(await sdk.openProject(project)), project };
}

export type Sdk = Awaited<ReturnType<typeof open>>;
export type WithSdk = With<Sdk>;

export const openLazily = (project: Project): WithSdk => lazily(() => open(project));
