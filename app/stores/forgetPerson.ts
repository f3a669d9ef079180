import { forget, type Watchers } from './actions';
import type { PageStores, Stores } from './registry';

type Kept = {
  readonly [Name in Exclude<keyof Stores, keyof PageStores>]: 'everything' | readonly (keyof Stores[Name])[];
};

/** What belongs to the device or to everybody. All else of a store gets its first value when a person leaves. */
const kept: Kept = {
  student: [
    'stores',
    'watchers',
    'ofClass',
    'guestArrival',
    'loginType',
    'routeLogin',
    'loadingStudent',
    'placementTestDuration',
  ],
  auth: ['stores', 'watchers', 'process', 'sys_app', 'language', 'unSysRef', 'asksForUpdate', 'visit'],
  home: 'everything',
  grammar: ['watchers'],
  messaging: 'everything',
  lecturer: [],
  location: [],
  parent: ['stores'],
  exam: ['stores', 'watchers'],
  audit: 'everything',
  notification: 'everything',
  testing: ['stores', 'watchers'],
  outbox: ['stores', 'watchers'],
};

type Store = object & { readonly watchers?: Watchers };

/** Nothing of who was here stays in memory: no field, no watcher, and no answer that is still on its way. */
export function forgetPerson(stores: Stores) {
  for (const [name, store] of Object.entries(stores) as [keyof Kept, Store][]) {
    // A store of some pages has no line: nothing in it outlives the person.
    const own: Kept[keyof Kept] | undefined = kept[name];
    if (own === 'everything') continue;
    // Somebody may be signing in at this moment.
    if (name !== 'auth') {
      forget(store);
      store.watchers?.releaseAll();
    }
    const fresh = new (store.constructor as new (stores: Stores) => Store)(stores);
    const isOwn = new Set<string>(own);
    Object.assign(store, Object.fromEntries(Object.entries(fresh).filter(([field]) => !isOwn.has(field))));
  }
}
