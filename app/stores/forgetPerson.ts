import { forget, type Watchers } from './actions';
import type { PageStores, Stores } from './registry';

type Lasting = {
  readonly [Name in Exclude<keyof Stores, keyof PageStores>]: 'all' | readonly (keyof Stores[Name])[];
} & { readonly [Name in keyof PageStores]?: readonly (keyof PageStores[Name])[] };

/**
 * What belongs to the device or to the whole school, and so stays when a person leaves. Every other field gets its first
 * value again. A new store needs a line here: an empty list, unless it knows something that is nobody's own. A store of
 * some pages does without.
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

/** Nothing of who was here stays in memory: no field, no watcher, and no answer that is still on its way. */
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
