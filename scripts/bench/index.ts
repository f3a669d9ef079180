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
import { firstScript, MOST_SCRIPT } from '../firstScript.mjs';
import { countedFigures, openLongChat } from './counted';
import { type Add, type Figure, median, momentOf, noteMoment, openDevice, ZONE } from './device';
import { countReads } from './reads';
import { buildSingleText } from './singleText.mjs';
import { measureSlowLine } from './slowLine';

process.env.TZ = ZONE;
installChromium();
const files = mkdtempSync(join(tmpdir(), 'bench-'));
const engine = new Engine();

function serve(pages: string): Promise<string> {
  const server = createSchoolServer(engine, { pages, files });
  return new Promise((resolve) =>
    server.listen(0, '127.0.0.1', () => resolve(`http://127.0.0.1:${(server.address() as AddressInfo).port}`)),
  );
}

const figures: Figure[] = [];
const add: Add = (what, value, limit, unit) => figures.push({ what, value, limit, unit });

/** A script for the page, which notes the longest pause between two frames. */
const noteLongest = `
  window.longest = 0;
  (function frame(last) {
    requestAnimationFrame((now) => {
      window.longest = Math.max(window.longest, now - last);
      frame(now);
    });
  })(performance.now())`;

/**
 * A script for the page, which notes how long each letter takes. What is due right after a frame runs when that is
 * drawn.
 */
const noteLetters = `
  window.letters = [];
  addEventListener('keydown', () => {
    const start = performance.now();
    requestAnimationFrame(() => setTimeout(() => window.letters.push(performance.now() - start)));
  }, true)`;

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

/**
 * The milliseconds from a key press until the letter is drawn. Whatever the page does in between delays the next
 * letter.
 */
async function letter(page: Page): Promise<number> {
  const field = page.getByRole('textbox').last();
  await field.click();
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await page.evaluate(noteLetters);
  for (let count = 0; count < 15; count++) {
    await page.keyboard.press('a');
    await page.waitForTimeout(200);
  }
  return median(await page.evaluate<number[]>('window.letters'));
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
  add('script that the first page comes with on Firebase', await firstScript('dist-emulators'), MOST_SCRIPT, ' KB');
  await measureSlowLine(browser, text, app, add);
  figures.push(...(await countedFigures(browser, app)));
  await countReads(browser, app, add);
  const chat = await openLongChat(browser, app);
  add('a letter typed in that chat, with the processor slowed 4 times', await letter(chat), 100, ' ms');
  await chat.context().close();

  const page = await (await openDevice(browser)).newPage();
  await page.goto(app);
  await page.getByRole('tab', { name: 'More', exact: true }).waitFor();
  await page.evaluate(`window.app.open('GALLERY')`);
  await page.getByRole('button', { name: 'Lists' }).click();
  const short = await list(page, 50);
  const long = await list(page, 5000);
  add('a list of 5,000 rows is drawn, beside one of 50 (50 ms more)', long.drawn, short.drawn + 50, ' ms');
  add('its longest pause while scrolling, beside that of 50 (50 ms more)', long.longest, short.longest + 50, ' ms');

  await browser.close();
}

const round = (value: number) => (value < 10 ? value.toFixed(1) : value.toFixed(0));

function print() {
  const widest = Math.max(...figures.map(({ what }) => what.length));
  console.log(`\n  ${'what'.padEnd(widest)}  measured  at most`);
  for (const { what, value, limit, unit = '' } of figures) {
    const [measured, most] = [value, limit].map((figure) => `${round(figure)}${unit}`.padStart(8));
    console.log(`  ${what.padEnd(widest)}  ${measured}  ${most}${value > limit ? '  too much' : ''}`);
  }
  process.exit(figures.some(({ value, limit }) => value > limit) ? 1 : 0);
}

void measure().then(print);
