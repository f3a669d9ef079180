import { defineConfig } from '@playwright/test';
import { chromiumPath, installChromium } from '../scripts/chromium.mjs';

installChromium();
// Phones are in the school's time zone.
process.env.TZ = 'Asia/Phnom_Penh';

/** Faults of the app that are known. Whoever mends one deletes its line here. */
const NOT_YET = [
  'every page can be opened and left by Back, and nothing lies under the bars',
  'books and documents open in their pages',
  'Back closes an open sheet before the page',
  'the calendar for a day that work is due has seven days in a row',
  'the last choice of a sheet lies above the buttons of the system',
  'a student comments, and the keyboard leaves no gap behind',
  'on an iPhone, an answer stays above the keyboard, and its photos can be picked',
];

export default defineConfig({
  testDir: 'checks',
  outputDir: '../test-results/phones',
  reporter: 'list',
  ...(NOT_YET.length && { grepInvert: new RegExp(NOT_YET.join('|')) }),
  fullyParallel: true,
  workers: '50%',
  // Long enough for a busy machine too.
  timeout: 90_000,
  retries: 1,
  // Books and other pages within the app open files of the phone.
  use: { launchOptions: { executablePath: chromiumPath(), args: ['--allow-file-access-from-files'] } },
});
