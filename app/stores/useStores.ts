import { createContext, useContext } from 'react';
import type { Stores } from './registry';

const StoresOfApp = createContext<Stores | null>(null);
export const StoreProvider = StoresOfApp.Provider;

export function useStores() {
  const stores = useContext(StoresOfApp);
  if (!stores) throw new Error('This screen stands outside the StoreProvider.');
  return stores;
}
