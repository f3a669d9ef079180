import type { Fields, Presence } from '../types';
import { SERVER_TIME } from '../values';
import { offline, withPatience } from './failures';
import { listen } from './lazily';
import type { Sdk, WithSdk } from './project';

const toNode = (values: Fields, sdk: Sdk) =>
  Object.fromEntries(
    Object.entries(values)
      .filter(([, value]) => value !== undefined)
      .map(([name, value]) => [name, value === SERVER_TIME ? sdk.presenceTime() : value]),
  );

export function createPresence(withSdk: WithSdk): Presence {
  const inTime = <Result>(work: (sdk: Sdk) => Promise<Result>) => withSdk((sdk) => withPatience(work(sdk), offline));

  return {
    update: (path, values) => inTime((sdk) => sdk.update(sdk.nodeAt(sdk.presence, path), toNode(values, sdk))),
    read: (path) => inTime(async (sdk) => (await sdk.get(sdk.nodeAt(sdk.presence, path))).val()),
    watch: (path, onChange) =>
      listen(withSdk, (sdk) => sdk.onValue(sdk.nodeAt(sdk.presence, path), (node) => onChange(node.val()))),
    watchConnection: (onChange) =>
      listen(withSdk, (sdk) =>
        sdk.onValue(sdk.nodeAt(sdk.presence, '.info/connected'), (node) => onChange(node.val() === true)),
      ),
    onDisconnectUpdate: (path, values) =>
      inTime((sdk) => sdk.onDisconnect(sdk.nodeAt(sdk.presence, path)).update(toNode(values, sdk))),
    onDisconnectRemove: (path) => inTime((sdk) => sdk.onDisconnect(sdk.nodeAt(sdk.presence, path)).remove()),
  };
}
