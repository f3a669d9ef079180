import { useState } from 'react';
import { useStores } from './useStores';
import type { PageStores, Stores } from './registry';

/**
 * A store for a few pages only. Its code is loaded with them, and it is made when the first of them opens. After a
 * sign-out it is emptied but not replaced, since a tab may still show it.
 */
export function usePageStore<Name extends keyof PageStores>(
  name: Name,
  Store: new (stores: Stores) => PageStores[Name],
): PageStores[Name] {
  const stores = useStores();
  const [store] = useState(() => pageStoreOf(stores, name, Store));
  return store;
}

/** For use outside of its pages. */
export function pageStoreOf<Name extends keyof PageStores>(
  stores: Stores,
  name: Name,
  Store: new (stores: Stores) => PageStores[Name],
): PageStores[Name] {
  const made: Partial<PageStores> = stores;
  return (made[name] ??= new Store(stores));
}
