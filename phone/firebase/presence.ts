/*
 * Answers the realtime database calls of the phone library's JavaScript half by means of
 * Firebase's web library. Each call names an app and a database address, from which `placeOf`
 * finds the node. Single reads and writes answer once, while `on` keeps sending events through
 * `tell` until `off` is called or the script ends.
 */
import { type DataSnapshot, onDisconnect, onValue, ref, update } from 'firebase/database';
import { appIn, type Apps, type Script } from './apps';
import { answer, failure, toFailure } from './failures';

interface Watch {
  readonly path: string;
  readonly key: string;
  readonly eventType: string;
  readonly registration: { readonly eventRegistrationKey: string };
}

/**
 * Flattens a snapshot into plain data that can be handed over. `Object(null)` is an empty object,
 * so a node that does not exist gets an empty list of child keys instead of an error.
 */
const toSentNode = (node: DataSnapshot) => ({
  key: node.key,
  value: node.val(),
  exists: node.exists(),
  hasChildren: node.hasChildren(),
  childrenCount: node.size,
  childKeys: Object.keys(Object(node.val())),
  priority: null,
});

export function createPresence(apps: Apps, { tell, onEnd }: Script) {
  // The functions that end each watch, by registration key. `off` gets the same key as its `id`.
  const watches = new Map<string, () => void>();
  onEnd(() => watches.forEach((end) => end()));

  function open(name: string, address: string | undefined) {
    // Within the async functions below this becomes a rejected promise, but `on` throws it
    // straight at its caller.
    if (!address) throw failure('unknown', 'Failed to get FirebaseDatabase instance: Specify DatabaseURL.');
    return appIn(apps, name).presenceAt(address);
  }
  const placeOf = (name: string, address: string, path: string) => ref(open(name, address).database, path);

  return {
    RNFBDatabaseModule: {
      goOnline: async (name: string, address: string) => open(name, address).connection.goOnline(),
      goOffline: async (name: string, address: string) => open(name, address).connection.goOffline(),
    },
    RNFBDatabaseReferenceModule: {
      update: (name: string, address: string, path: string, { values }: { readonly values: object }) =>
        answer(() => update(placeOf(name, address, path), values)),
    },
    RNFBDatabaseQueryModule: {
      once: (name: string, address: string, path: string) =>
        answer(
          () =>
            new Promise((resolve, reject) => {
              const hear = (node: DataSnapshot) => resolve(toSentNode(node));
              onValue(placeOf(name, address, path), hear, reject, { onlyOnce: true });
            }),
        ),
      on(name: string, address: string, { path, key, eventType, registration }: Watch) {
        // Sends the key and registration back with each event, so that the receiver can tell which
        // watch it belongs to.
        const say = (body: object) => tell('database_sync_event', { body: { key, eventType, registration, ...body } });
        const end = onValue(
          placeOf(name, address, path),
          (node) => say({ data: toSentNode(node) }),
          (error) => say({ error: toFailure(error).userInfo }),
        );
        watches.set(registration.eventRegistrationKey, end);
      },
      off(_key: string, id: string) {
        watches.get(id)?.();
        watches.delete(id);
      },
    },
    RNFBDatabaseOnDisconnectModule: {
      // The server keeps this write and carries it out when the connection is lost, so it also
      // happens when the app just vanishes.
      onDisconnectUpdate: (name: string, address: string, path: string, { values }: { readonly values: object }) =>
        answer(() => onDisconnect(placeOf(name, address, path)).update(values)),
      onDisconnectRemove: (name: string, address: string, path: string) =>
        answer(() => onDisconnect(placeOf(name, address, path)).remove()),
    },
  };
}
