import { useState } from 'react';
import { useStores } from '.';
import type { PageStores, Stores } from './registry';

/**
 * A store that only its own pages use. It comes with their code and is made when the first of them opens. When the
 * person leaves, it is emptied and stays the same one, since a tab that shows it may still be there.
 */
export function usePageStore<Name extends keyof PageStores>(
  name: Name,
  Store: new (stores: Stores) => PageStores[Name],
): PageStores[Name] {
  const stores = useStores();
  const [store] = useState(() => pageStoreOf(stores, name, Store));
  return store;
}

/** The same for what happens before any of its pages is open. */
export function pageStoreOf<Name extends keyof PageStores>(
  stores: Stores,
  name: Name,
  Store: new (stores: Stores) => PageStores[Name],
): PageStores[Name] {
  const made: Partial<PageStores> = stores;
  return (made[name] ??= new Store(stores));
}
