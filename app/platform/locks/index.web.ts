import { oneAtATime as inThisTab } from './queue';
import type { OneAtATime } from './types';

export type * from './types';

/** Milliseconds after which a waiting tab looks whether the one before it is awake, again and again. */
const PATIENCE = 2000;
/** Milliseconds in which a tab that is awake answers, on a slow phone too. */
const ANSWER = 3000;

/** Old browsers, and pages without https, have no locks: there each tab keeps order only within itself. */
const locks: LockManager | undefined = navigator.locks;

/** The names of the work that runs in this tab. */
const running = new Set<string>();

/** Here tabs ask each other whether they are awake. */
const line = locks && new BroadcastChannel('locks');
line?.addEventListener('message', ({ data: { asked } }) => {
  if (running.has(asked)) line.postMessage({ awake: asked });
});

/** Browsers put tabs to sleep that nobody looks at, also in the middle of an upload. */
async function isOtherAsleep(name: string): Promise<boolean> {
  const { held = [] } = (await locks?.query()) ?? {};
  if (running.has(name) || !held.some((lock) => lock.name === name)) return false;
  return new Promise((resolve) => {
    const end = (isAsleep: boolean) => {
      clearTimeout(timer);
      line?.removeEventListener('message', hear);
      resolve(isAsleep);
    };
    const hear = ({ data }: MessageEvent) => data.awake === name && end(false);
    const timer = setTimeout(end, ANSWER, true);
    line?.addEventListener('message', hear);
    line?.postMessage({ asked: name });
  });
}

/** Takes the turn of a tab that sleeps. When that wakes up, its own work goes on beside this one. */
export const oneAtATime: OneAtATime = (name, work) =>
  new Promise((resolve, reject) => {
    if (!locks) return resolve(inThisTab(name, work));
    const queue = new AbortController();
    let hasBegun = false;
    async function begin() {
      hasBegun = true;
      clearTimeout(timer);
      running.add(name);
      await work().then(resolve, reject);
      running.delete(name);
    }
    async function look() {
      const isAsleep = await isOtherAsleep(name);
      if (hasBegun) return;
      if (!isAsleep) return void (timer = setTimeout(look, PATIENCE));
      queue.abort();
      void locks?.request(name, { steal: true }, begin).catch(() => {});
    }
    let timer = setTimeout(look, PATIENCE);
    locks.request(name, { signal: queue.signal }, begin).catch(() => {
      // It also fails when another tab takes the turn of this one: then the work goes on all the same. But browsers that
      // keep nothing refuse it from the start.
      if (!hasBegun && !queue.signal.aborted) resolve(inThisTab(name, work));
    });
  });
