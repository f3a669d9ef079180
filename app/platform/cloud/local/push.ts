import type { Storage } from '../../storage/types';
import { newId } from '../newId';
import type { Push } from '../types';
import type { Line } from './line';

const TOPICS = 'LOCAL_CLOUD_TOPICS';
const TOKEN = 'LOCAL_CLOUD_PUSH_TOKEN';

/** Messages only reach the open app. The local cloud makes no notifications of the system. */
export function createPush(line: Line, storage: Storage): Push {
  const restored = storage.get(TOPICS).then((text) => new Set<string>(text ? JSON.parse(text) : []));

  /** Without a connection this fails, and happens again when there is one. */
  const tellTopics = async () => line.ask('followTopics', [...(await restored)]).catch(() => {});
  line.state.follow((state) => {
    if (state === 'open') void tellTopics();
  });
  async function change(edit: (topics: Set<string>) => void) {
    const topics = await restored;
    edit(topics);
    await storage.set(TOPICS, JSON.stringify([...topics]));
    await tellTopics();
  }

  return {
    askPermission: async () => true,
    async token() {
      const known = await storage.get(TOKEN);
      if (known) return known;
      const token = newId();
      await storage.set(TOKEN, token);
      return token;
    },
    subscribe: (topic) => change((topics) => topics.add(topic)),
    unsubscribe: (topic) => change((topics) => topics.delete(topic)),
    async deleteIdentity() {
      await storage.remove(TOKEN);
      await change((topics) => topics.clear());
    },
    onMessage: (hear) => line.watch('watchMessages', [], (message) => message && hear(message)),
    onBackgroundMessage: () => {},
    onOpened: () => () => {},
    launchMessage: async () => null,
  };
}
