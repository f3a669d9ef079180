import { defineConfig } from '@playwright/test';
import checks from './playwright.config';

/** Starts a phone that takes orders, in place of the tests. */
export default defineConfig({
  ...checks,
  testDir: '.',
  testMatch: 'try.ts',
  metadata: { apps: [process.env.SYSTEM ?? 'android'] },
  workers: 1,
  retries: 0,
  timeout: 0,
});
