import { defineConfig } from '@playwright/test';
import phones from '../playwright.config';

/** Phones with the app of a real school, on Firebase's emulators. */
export default defineConfig({
  ...phones,
  testDir: '.',
  globalSetup: ['../build', './setup'],
  metadata: { apps: ['real-phone'] },
  // Without a line everything takes longer, and afterwards the phone's library may wait half a minute.
  timeout: 180_000,
});
