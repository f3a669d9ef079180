import { lineCheck } from '../checkLine';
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

const read = async (sdk: PresenceSdk, path: string): Promise<Fields | null> => (await sdk.get(sdk.placeOf(path))).val();

const PAUSE = 3000;

/**
 * Without a connection the libraries try again ever more seldom, in the end minutes apart. Browsers tell them to hurry
 * only when the device itself was offline, not when the school's connection behind it was gone. The result drops a
 * connection that is dead, and opens another one.
 */
function returnSoon(presence: PresenceSdk, sdk: Sdk) {
  const { database, goOffline, goOnline } = presence;
  let hasTried = false;
  let timer: ReturnType<typeof setInterval> | undefined;
  const tryAgain = () => {
    hasTried = true;
    presence.tryAgain();
  };
  presence.onValue(presence.placeOf('.info/connected'), (node) => {
    clearInterval(timer);
    if (node.val() !== true) {
      timer = setInterval(tryAgain, PAUSE);
      return;
    }
    // This fails while the store is being emptied, which makes a new connection anyway.
    if (hasTried) void connectAnew(sdk).catch(() => {});
    hasTried = false;
  });
  return async () => {
    hasTried = true;
    await goOffline(database);
    await goOnline(database);
  };
}

export function createPresence(withSdk: WithSdk): Presence {
  const withPresence = lazily(() =>
    withSdk(async (sdk) => {
      const presence = await sdk.openPresence(sdk.app, sdk.project);
      return { ...presence, openAnew: returnSoon(presence, sdk) };
    }),
  );
  const inTime = <Result>(work: (sdk: PresenceSdk) => Promise<Result>) =>
    withPresence((sdk) => withPatience(work(sdk), offline));

  return {
    update: (path, values) => inTime((sdk) => updateAndHear(sdk, path, values)),
    read: (path) => inTime((sdk) => read(sdk, path)),
    checkConnection: lineCheck(
      (path) => withPresence((sdk) => read(sdk, path)),
      () => withPresence(({ openAnew }) => openAnew()),
    ),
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
