import { defineConfig } from '@playwright/test';
import local from './playwright.config';

const port = Number(process.env.JOURNEYS_PORT ?? 4499);

/** On Firebase's emulators: journeys that ask nothing of the school but accounts, and to be laid out anew. */
export default defineConfig({
  ...local,
  testMatch: ['day.spec.ts', 'people.spec.ts', 'tabs.spec.ts', 'visits.spec.ts'],
  grepInvert: /in kh/,
  webServer: {
    command: 'node scripts/build.mjs emulators && node --import tsx local-cloud/onEmulators.ts',
    env: { PORT: String(port), TZ: 'Asia/Phnom_Penh' },
    port,
    timeout: 600_000,
  },
});
