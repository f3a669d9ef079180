import type { CloudError, Release } from '../types';
import { failed } from './failures';

/** Does something with a library. Its failures become a `CloudError`. */
export type With<Library> = <Result>(work: (library: Library) => Result | Promise<Result>) => Promise<Result>;

/** Loads a library when it is first needed: these are large, and throw where they are not built in. */
export function lazily<Library>(load: () => Promise<Library>): With<Library> {
  let loaded: Promise<Library> | undefined;
  const loadOnce = () =>
    (loaded ??= load().catch((error) => {
      loaded = undefined;
      throw error;
    }));
  return (work) => loadOnce().then(work).catch(failed);
}

/** Begins to listen as soon as the library is loaded, unless it was released before. */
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
