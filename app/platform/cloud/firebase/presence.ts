import { offline, withPatience } from '../patience';
import type { Fields, Presence } from '../types';
import { SERVER_TIME } from '../values';
import { lazily, listen } from './lazily';
import type { Sdk, WithSdk } from './project';

type PresenceSdk = Awaited<ReturnType<Sdk['openPresence']>>;

const toNode = (values: Fields, sdk: PresenceSdk) =>
  Object.fromEntries(
    Object.entries(values)
      .filter(([, value]) => value !== undefined)
      .map(([name, value]) => [name, value === SERVER_TIME ? sdk.serverTimestamp() : value]),
  );

/** Off and on again in the same moment, or a read in between would fail. */
const connectAnew = async ({ disableNetwork, enableNetwork, documents }: Sdk) => {
  await Promise.all([disableNetwork(documents), enableNetwork(documents)]);
};

/** The watch begins after the update, so that it tells its outcome. To read that afterwards would be one more journey. */
async function updateAndHear(sdk: PresenceSdk, path: string, values: Fields): Promise<Fields | null> {
  const place = sdk.placeOf(path);
  const updated = sdk.update(place, toNode(values, sdk));
  let stored: Fields | null = null;
  let release = () => {};
  const heard = new Promise<void>((resolve, reject) => {
    const hear = (node: { val(): Fields | null }) => {
      stored = node.val();
      resolve();
    };
    release = sdk.onValue(place, hear, reject);
  });
  await Promise.all([updated, heard]).finally(() => release());
  return stored;
}

const PAUSE = 3000;

/**
 * Here the library notes in browsers that a WebSocket has failed. Then it tries to do without them, also after a reload,
 * although only the line was lost.
 */
const SOCKETS_FAILED = 'firebase:previous_websocket_failure';

/**
 * Without a connection the libraries try again ever more seldom, in the end minutes apart. Browsers tell them to hurry
 * only when the device itself was offline, not when the school's connection behind it was gone.
 */
function returnSoon(presence: PresenceSdk, sdk: Sdk) {
  let tries = 0;
  let timer: ReturnType<typeof setInterval> | undefined;
  const tryAgain = () => {
    tries++;
    globalThis.localStorage?.removeItem(SOCKETS_FAILED);
    void presence.goOnline(presence.database);
  };
  presence.onValue(presence.placeOf('.info/connected'), (node) => {
    clearInterval(timer);
    if (node.val() !== true) {
      timer = setInterval(tryAgain, PAUSE);
      return;
    }
    // This fails while the store is being emptied, which makes a new connection anyway.
    if (tries) void connectAnew(sdk).catch(() => {});
    tries = 0;
  });
}

export function createPresence(withSdk: WithSdk): Presence {
  const withPresence = lazily(() =>
    withSdk(async (sdk) => {
      const presence = await sdk.openPresence(sdk.app, sdk.project);
      returnSoon(presence, sdk);
      return presence;
    }),
  );
  const inTime = <Result>(work: (sdk: PresenceSdk) => Promise<Result>) =>
    withPresence((sdk) => withPatience(work(sdk), offline));

  return {
    update: (path, values) => inTime((sdk) => updateAndHear(sdk, path, values)),
    read: (path) => inTime(async (sdk) => (await sdk.get(sdk.placeOf(path))).val()),
    watch: (path, onChange) =>
      listen(withPresence, (sdk) => sdk.onValue(sdk.placeOf(path), (node) => onChange(node.val()))),
    watchConnection: (onChange) =>
      listen(withPresence, (sdk) =>
        sdk.onValue(sdk.placeOf('.info/connected'), (node) => onChange(node.val() === true)),
      ),
    onDisconnectUpdate: (path, values) =>
      inTime((sdk) => sdk.onDisconnect(sdk.placeOf(path)).update(toNode(values, sdk))),
    onDisconnectRemove: (path) => inTime((sdk) => sdk.onDisconnect(sdk.placeOf(path)).remove()),
  };
}
