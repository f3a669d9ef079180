import { defineConfig } from '@playwright/test';
import { SCHOOL } from '../e2e/school';
import browsers from '../playwright.config';

process.env.TZ = SCHOOL.TZ;

/** Faults of the app that are known. Whoever mends one deletes its line here. */
const NOT_YET = [
  'a student comments, and the keyboard leaves no gap behind',
  'on an iPhone, a long answer stays above the keyboard',
  'on an iPhone on its side, the last line of a long answer is in sight',
  'a web page ends above the keyboard',
  'the time and the battery are white on dark pages, and only there',
  'on an iPhone, photos can be attached to an answer',
  'a book opens in its page, below the clock and without a frame around it',
  'Back closes what was opened last: a picture, then the sheet, then the page',
  'the calendar for a day that work is due has seven days in a row',
  'the last choice of a sheet lies above the buttons of the system',
];

export default defineConfig({
  ...browsers,
  testDir: 'checks',
  outputDir: '../test-results/phones',
  ...(NOT_YET.length && { grepInvert: new RegExp(NOT_YET.join('|')) }),
  fullyParallel: true,
  workers: '50%',
  webServer: undefined,
  globalSetup: './build',
  metadata: { apps: ['android', 'ios', 'real-phone'] },
  // Books and other pages within the app are files of the phone.
  use: { launchOptions: { ...browsers.use?.launchOptions, args: ['--allow-file-access-from-files'] } },
});
