import type { FirebaseOptions } from 'firebase/app';
import type { CloudError, Release } from '../types';
import { failed } from './failures';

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
  return { ...sdk, ...(await sdk.openProject(project)) };
}

export type Sdk = Awaited<ReturnType<typeof open>>;

/** Does a piece of work with the library. What fails in it, fails with a code of ours. */
export type WithSdk = <Result>(work: (sdk: Sdk) => Result | Promise<Result>) => Promise<Result>;

/** The library is large, and throws where it is not built in: it is loaded when it is first needed. */
export function loaderOf(project: Project): WithSdk {
  let opened: Promise<Sdk> | undefined;
  const load = () =>
    (opened ??= open(project).catch((error) => {
      opened = undefined;
      throw error;
    }));
  return (work) => load().then(work).catch(failed);
}

/** Listens from when the library is there until the release, which may come first. */
export function listen(
  withSdk: WithSdk,
  begin: (sdk: Sdk) => Release | Promise<Release>,
  onFailure?: (error: CloudError) => void,
): Release {
  let released = false;
  let end: Release | undefined;
  withSdk(async (sdk) => {
    if (released) return;
    end = await begin(sdk);
    if (released) end();
  }).catch((error) => released || onFailure?.(error));
  return () => {
    if (!released) end?.();
    released = true;
  };
}
