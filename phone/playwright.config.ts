import { defineConfig } from '@playwright/test';
import { SCHOOL } from '../e2e/school';
import browsers from '../playwright.config';

process.env.TZ = SCHOOL.TZ;

export default defineConfig({
  ...browsers,
  testDir: 'checks',
  outputDir: '../test-results/phones',
  fullyParallel: true,
  workers: '50%',
  webServer: undefined,
  globalSetup: './build',
  metadata: { apps: ['android', 'ios', 'real-phone'] },
  // Books and other pages within the app are files of the phone.
  use: { launchOptions: { ...browsers.use?.launchOptions, args: ['--allow-file-access-from-files'] } },
});
