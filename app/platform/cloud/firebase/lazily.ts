import type { CloudError, Release } from '../types';
import { failed } from './failures';

/** Does a piece of work with a library. What fails in it, fails with a code of ours. */
export type With<Library> = <Result>(work: (library: Library) => Result | Promise<Result>) => Promise<Result>;

/** These libraries are large, and throw where they are not built in: each is loaded when it is first needed. */
export function lazily<Library>(load: () => Promise<Library>): With<Library> {
  let loaded: Promise<Library> | undefined;
  const loadOnce = () =>
    (loaded ??= load().catch((error) => {
      loaded = undefined;
      throw error;
    }));
  return (work) => loadOnce().then(work).catch(failed);
}

/** Listens from when the library is there until the release, which may come first. */
export function listen<Library>(
  withLibrary: With<Library>,
  begin: (library: Library) => Release | Promise<Release>,
  onFailure?: (error: CloudError) => void,
): Release {
  let released = false;
  let end: Release | undefined;
  withLibrary(async (library) => {
    if (released) return;
    end = await begin(library);
    if (released) end();
  }).catch((error) => released || onFailure?.(error));
  return () => {
    if (!released) end?.();
    released = true;
  };
}
