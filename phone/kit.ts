import { rmSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { test as base } from '@playwright/test';
import { SCHOOL } from '../e2e/school';
import { startSchool } from '../local-cloud/startSchool';
import { withPages } from './pages';
import { Phone } from './phone';

const samples = 'local-cloud/school/files/samples';

interface Settings {
  readonly system?: 'android' | 'ios';
  readonly [setting: string]: unknown;
}

interface Check {
  /** Gets a phone that is still off. */
  makePhone: (settings?: Settings) => Promise<Phone>;
  startPhone: (settings?: Settings) => Promise<Phone>;
  /** The address of one of the files that every sample school has. */
  file: (name: string) => string;
}

/** Each test has phones of its own, and fails when the app breaks on one of them. */
export const test = base.extend<Check, { home: string }>({
  home: [
    // eslint-disable-next-line no-empty-pattern -- Playwright wants to read here what is needed
    async ({}, provide, { parallelIndex }) => {
      const school = await startSchool({ ...SCHOOL, SCHOOL_DATA: `test-results/phones-${parallelIndex}` });
      await provide(school.address);
      await school.kill();
    },
    { scope: 'worker' },
  ],
  makePhone: async ({ home, browser }, provide) => {
    await fetch(`${home}/control/reset`, { method: 'POST', body: '{"school":"sample"}' });
    const phones: Phone[] = [];
    await provide(async ({ system = 'android', build = system, ...settings } = {}) => {
      const bundle = resolve(`dist-${build}`, 'index.bundle');
      const phone = new Phone({ system, bundle, home, packages: join(process.cwd(), 'node_modules'), ...settings });
      phones.push(phone);
      phone.picks = { picture: join(samples, 'photo-library.jpg'), file: join(samples, 'lesson-pythagoras.pdf') };
      return withPages(phone, browser);
    });
    for (const phone of phones) {
      await phone.close();
      rmSync(phone.disk, { recursive: true, force: true });
    }
    const broken = new Set(phones.flatMap(({ failures }) => failures.map(({ kind, text }) => `${kind}: ${text}`)));
    if (broken.size) throw new Error([...broken].join('\n'));
  },
  startPhone: ({ makePhone }, provide) => provide(async (settings) => (await makePhone(settings)).start()),
  file: ({ home }, provide) => provide((name) => `${home}/files/o/${encodeURIComponent(`samples/${name}`)}`),
});
export { expect } from '@playwright/test';
