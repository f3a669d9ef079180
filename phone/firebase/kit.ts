import { readFileSync } from 'node:fs';
import { setLogLevel } from 'firebase/firestore';
import { documentsFor, emulators, putDocuments, setRules } from '../../local-cloud/emulators';
import { sampleSchool } from '../../local-cloud/sampleSchool';
import { test as base } from '../kit';
import type { Device } from '../system/Device';
import { NativeApp } from './apps';
import { askAgainWhenGarbled } from './garbled';
import { createNativeHalf } from './half';
import { type Line, lineTo } from './line';

// The library warns each time that the line is cut.
setLogLevel('error');
let app: NativeApp | undefined;
askAgainWhenGarbled(() => app?.documents);

interface OnFirebase {
  /** The line between the phone and the school. */
  line: Line;
  /** The Firebase project of the sample school. */
  projectId: string;
  /** What the school has in a collection, as text. */
  stored: (collection: string) => Promise<string>;
}

/** Tests with an Android phone whose app is that of a real school. Each has a Firebase project of its own. */
export const test = base.extend<OnFirebase>({
  // eslint-disable-next-line no-empty-pattern -- Playwright wants to read here what is needed
  line: async ({}, provide) => provide(lineTo(emulators)),
  // eslint-disable-next-line no-empty-pattern
  projectId: async ({}, provide, { testId, retry }) => {
    const id = `demo-${testId}-${retry}`;
    await setRules(id, readFileSync('firestore.rules', 'utf8'));
    await putDocuments(documentsFor('owner', id), sampleSchool().documents ?? {});
    await provide(id);
  },
  stored: async ({ projectId }, provide) => {
    const office = documentsFor('owner', projectId);
    await provide(async (collection) => JSON.stringify((await office.find({ collection }, 'server')).documents));
  },
  start: async ({ start, line, projectId }, provide) => {
    const options = { projectId, apiKey: 'any', storageBucket: `${projectId}.appspot.com` };
    const own = new NativeApp(projectId, options, line.emulators);
    app = own;
    const modules = (device: Device) => {
      const { engine, system } = device;
      return createNativeHalf(system, new Map([['[DEFAULT]', own]]), {
        tell: (event, body) => device.emit(`rnfb_${event}`, engine.handOver(body)),
        onEnd: (act) => engine.onClose(act),
      });
    };
    await provide((settings) => start({ app: 'real-phone', modules, ...settings }));
    app = undefined;
    await own.close();
  },
});
export { expect } from '../kit';
