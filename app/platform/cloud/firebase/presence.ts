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

export function createPresence(withSdk: WithSdk): Presence {
  const withPresence = lazily(() => withSdk((sdk) => sdk.openPresence(sdk.app, sdk.project)));
  const inTime = <Result>(work: (sdk: PresenceSdk) => Promise<Result>) =>
    withPresence((sdk) => withPatience(work(sdk), offline));

  return {
    update: (path, values) => inTime((sdk) => sdk.update(sdk.placeOf(path), toNode(values, sdk))),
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
