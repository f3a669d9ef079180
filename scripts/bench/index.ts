// Measures what people notice, and prints each figure beside its limit.
import { mkdtempSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, chromium, type Page } from '@playwright/test';
import { Engine } from '../../local-cloud/engine';
import { sampleSchool } from '../../local-cloud/sampleSchool';
import { createSchoolServer } from '../../local-cloud/server';
import { chromiumPath, installChromium } from '../chromium.mjs';
import { buildSingleText } from './singleText.mjs';

installChromium();
const files = mkdtempSync(join(tmpdir(), 'bench-'));
const engine = new Engine();

function serve(pages: string): Promise<string> {
  const server = createSchoolServer(engine, { pages, files });
  return new Promise((resolve) =>
    server.listen(0, '127.0.0.1', () => resolve(`http://127.0.0.1:${(server.address() as AddressInfo).port}`)),
  );
}

const median = (values: readonly number[]) => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? NaN;

/** A script for the page, which notes the moment when the text appears. */
const noteMoment = (text: string) => `
  (function look() {
    if (document.body?.innerText.includes(${JSON.stringify(text)})) console.debug('ready', performance.now());
    else requestAnimationFrame(look);
  })()`;

/** A script for the page, which notes the longest pause between two frames. */
const noteLongest = `
  window.longest = 0;
  (function frame(last) {
    requestAnimationFrame((now) => {
      window.longest = Math.max(window.longest, now - last);
      frame(now);
    });
  })(performance.now())`;

/** A phone on which a language was chosen, so that the app does not ask for it. */
async function openDevice(browser: Browser) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  await context.addInitScript(`localStorage.setItem('TREVOLK_CLOUD_LANGUAGE', 'en')`);
  return context;
}

/**
 * Starts from a blank page, since leaving another page takes time too. The page itself notes the moment, as questions
 * would slow it down.
 */
async function momentOf(page: Page, address: string): Promise<number> {
  await page.goto('about:blank');
  const told = page.waitForEvent('console', (message) => message.text().startsWith('ready'));
  await page.goto(address, { waitUntil: 'commit' });
  return Number((await told).text().split(' ')[1]);
}

/** Starts the page several times on a device that knows it already. Gives the milliseconds until the text appears. */
async function warmStarts(browser: Browser, address: string, text: string, slower = 1) {
  const context = await openDevice(browser);
  await context.addInitScript(noteMoment(text));
  const page = await context.newPage();
  await momentOf(page, address);
  await page.waitForTimeout(2000);
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: slower });
  return () => momentOf(page, address);
}

/** The medians of several measures. They take turns, so that other work on this machine slows all of them alike. */
async function mediansOf(...measures: readonly (() => Promise<number>)[]): Promise<readonly number[]> {
  const times = measures.map((): number[] => []);
  for (let run = 0; run < 15; run++) {
    for (const [index, measure] of measures.entries()) times[index]?.push(await measure());
  }
  return times.map(median);
}

/** The kilobytes of compressed script until the text appears for the first time. */
async function scriptUntil(browser: Browser, address: string, text: string): Promise<number> {
  const context = await openDevice(browser);
  await context.addInitScript(noteMoment(text));
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Network.enable');
  const scripts = new Set<string>();
  let bytes = 0;
  session.on('Network.responseReceived', ({ requestId, type }) => type === 'Script' && scripts.add(requestId));
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (scripts.has(requestId)) bytes += encodedDataLength;
  });
  await momentOf(page, address);
  await context.close();
  return bytes / 1024;
}

/** The milliseconds until a list with so many rows is drawn, and of the longest pause while it scrolls. */
async function list(page: Page, rows: number) {
  await page.getByRole('button', { name: 'rows', exact: true }).click();
  await page.getByText('Student 20', { exact: true }).waitFor({ state: 'attached' });
  const start = Date.now();
  await page.getByRole('button', { name: `${rows} rows`, exact: true }).click();
  await page.waitForTimeout(0);
  await page.getByText('Student 3', { exact: true }).waitFor();
  const drawn = Date.now() - start;
  await page.evaluate(noteLongest);
  await page.mouse.move(195, 600);
  for (let step = 0; step < 20; step++) await page.mouse.wheel(0, 200);
  await page.waitForTimeout(300);
  const longest = await page.evaluate<number>('window.longest');
  return { drawn, longest };
}

interface Row {
  readonly what: string;
  readonly measured: string;
  readonly atMost: string;
  readonly holds: boolean;
}
const rows: Row[] = [];
const add = (what: string, value: number, limit: number, unit = '') =>
  rows.push({ what, measured: `${round(value)}${unit}`, atMost: `${round(limit)}${unit}`, holds: value <= limit });
const round = (value: number) => (value < 10 ? value.toFixed(1) : value.toFixed(0));

/** The number of documents that are read while `open` runs. */
async function readWhile(open: () => Promise<unknown>, page: Page): Promise<number> {
  const before = engine.usage.read;
  await open();
  await page.waitForTimeout(1500);
  return engine.usage.read - before;
}

/** The documents that are read for a class and for one of its lists. */
async function readsOfClass(browser: Browser, app: string) {
  const uid = 'student_1001';
  const context = await openDevice(browser);
  const kept = {
    '@storage_trevolk_classroom_account': engine.documents.get(`students/${uid}`),
    '@storage_trx_classroom_login_type': { loginType: 'STUDENT' },
    LOCAL_CLOUD_USER: { uid, email: `${uid}@school.test` },
  };
  for (const [name, value] of Object.entries(kept)) {
    await context.addInitScript(`localStorage.setItem('${name}', ${JSON.stringify(JSON.stringify(value))})`);
  }
  const page = await context.newPage();
  await page.goto(app);
  await page.getByRole('button', { name: 'Account', exact: true }).click();
  const mathematics = page.getByRole('button', { name: 'គណិតវិទ្យា', exact: true });
  await mathematics.waitFor();
  await page.waitForTimeout(1000);
  // Five lessons, each with its chapter, teacher, counters and like; then the teacher, the session and the meeting.
  add('documents read to open a class', await readWhile(() => mathematics.click(), page), 5 * 5 + 8);
  const classmates = [...engine.documents.in('academic_year/school_year_12/schedules/class_math_8a/students')].length;
  // Each classmate's photo is part of their own profile.
  const people = page.getByRole('tab', { name: 'People' });
  add('documents read to open its list of people', await readWhile(() => people.click(), page), 2 * classmates);
  await context.close();
}

async function measure() {
  const browser = await chromium.launch({ executablePath: chromiumPath() });
  engine.startOver(sampleSchool());
  const app = await serve('dist-lrd_school');
  const text = await serve(await buildSingleText('test-results/single-text'));

  const [yardstick = NaN, start = NaN, slowStart = NaN] = await mediansOf(
    await warmStarts(browser, text, 'Ready'),
    await warmStarts(browser, app, 'More'),
    await warmStarts(browser, app, 'More', 4),
  );
  add('first tab, beside a page with a single text (times)', start / yardstick, 4);
  add('first tab, with the processor slowed 4 times', slowStart, 1000, ' ms');
  add('script until the first tab', await scriptUntil(browser, app, 'More'), 400, ' KB');

  const context = await openDevice(browser);
  const page = await context.newPage();
  const count = (name: string) => [...engine.documents.in(`stores/lrd_school/${name}`)].length;
  // The lists of the home tab, the guest account, and the school's settings for the app.
  const shown = count('apps_announcements') + count('apps_school_programs') + count('apps_management_team') + 3 + 1 + 1;
  add('documents read to open the app', await readWhile(() => page.goto(app), page), shown + 4);

  await readsOfClass(browser, app);

  await page.evaluate(`window.app.open('GALLERY')`);
  await page.getByRole('button', { name: 'Lists' }).click();
  const short = await list(page, 50);
  const long = await list(page, 5000);
  add('a list of 5,000 rows is drawn, beside one of 50 (50 ms more)', long.drawn, short.drawn + 50, ' ms');
  add('its longest pause while scrolling, beside that of 50 (50 ms more)', long.longest, short.longest + 50, ' ms');

  await browser.close();
}

function print() {
  const widest = Math.max(...rows.map(({ what }) => what.length));
  console.log(`\n  ${'what'.padEnd(widest)}  measured  at most`);
  for (const { what, measured, atMost, holds } of rows) {
    console.log(`  ${what.padEnd(widest)}  ${measured.padStart(8)}  ${atMost.padStart(7)}  ${holds ? '' : 'too much'}`);
  }
  process.exit(rows.every(({ holds }) => holds) ? 0 : 1);
}

void measure().then(print);
