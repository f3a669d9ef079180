import { rmSync } from 'node:fs';
import { resolve } from 'node:path';
import { test as base } from '@playwright/test';
import { SCHOOL } from '../e2e/school';
import { startSchool } from '../local-cloud/startSchool';
import { Phone } from './Phone';
import type { Settings } from './system/Device';

const samples = resolve('local-cloud/school/files/samples');

interface Check {
  /** Starts the app on a new phone. */
  start: (settings?: Settings & { readonly app?: string }) => Promise<Phone>;
  /** The address of one of the files that every sample school has. */
  file: (name: string) => string;
}

/** Each test has phones and a sample school of its own, and fails when something breaks the app. */
export const test = base.extend<Check, { school: string }>({
  school: [
    // eslint-disable-next-line no-empty-pattern -- Playwright wants to read here what is needed
    async ({}, provide, { parallelIndex }) => {
      const school = await startSchool({ ...SCHOOL, SCHOOL_DATA: `test-results/phones-${parallelIndex}` });
      await provide(school.address);
      await school.kill();
    },
    { scope: 'worker' },
  ],
  start: async ({ school, browser }, provide) => {
    await fetch(`${school}/control/reset`, { method: 'POST', body: '{"school":"sample"}' });
    const phones: Phone[] = [];
    await provide(({ system = 'android', app = system, ...settings } = {}) => {
      const phone = new Phone(resolve(`dist-${app}`), school, browser, { system, ...settings });
      phones.push(phone);
      phone.choices = { picture: `${samples}/photo-library.jpg`, file: `${samples}/lesson-pythagoras.pdf` };
      return phone.start();
    });
    for (const phone of phones) {
      await phone.end();
      rmSync(phone.disk, { recursive: true });
    }
    const failures = new Set(phones.flatMap((phone) => phone.failures));
    if (failures.size) throw new Error([...failures].join('\n\n'));
  },
  file: ({ school }, provide) => provide((name) => `${school}/files/o/${encodeURIComponent(`samples/${name}`)}`),
});
export { expect } from '@playwright/test';
