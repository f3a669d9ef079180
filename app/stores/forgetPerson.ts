import { forget, type Watchers } from './base/actions';
import type { PageStores, Stores } from './registry';

type Lasting = {
  readonly [Name in Exclude<keyof Stores, keyof PageStores>]: 'all' | readonly (keyof Stores[Name])[];
} & { readonly [Name in keyof PageStores]?: readonly (keyof PageStores[Name])[] };

/**
 * Fields that keep their value after a sign-out, since they belong to the device or the whole school. All others get
 * their first value again. Each new store needs a line here, with an empty list if none of its fields stay. Only the
 * stores of `PageStores` need no line.
 */
const lasting: Lasting = {
  student: ['routeLogin', 'loadingStudent', 'placementTestDuration'],
  auth: ['watchers', 'inTurn', 'sys_app', 'language', 'unSysRef', 'asksForUpdate', 'visit'],
  home: 'all',
  notification: 'all',
  messaging: 'all',
  lecturer: ['remarkPolicies'],
  parent: [],
  exam: [],
  testing: [],
  location: [],
  audit: [],
  outbox: [],
};

type Store = object & { readonly watchers?: Watchers };

/** Clears all stores of a person's data, ends their watchers and ignores answers that are still on their way. */
export function forgetPerson(stores: Stores) {
  for (const [name, store] of Object.entries(stores) as [keyof Lasting, Store][]) {
    const kept: readonly PropertyKey[] | 'all' = lasting[name] ?? [];
    if (kept === 'all') continue;
    forget(store);
    if (!kept.includes('watchers')) store.watchers?.releaseAll();
    const fresh = new (store.constructor as new (stores: Stores) => Store)(stores);
    Object.assign(store, Object.fromEntries(Object.entries(fresh).filter(([field]) => !kept.includes(field))));
  }
}
