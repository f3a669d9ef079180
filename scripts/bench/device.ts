import type { Browser, Page } from '@playwright/test';

/** A measured figure and its limit. */
export interface Figure {
  readonly what: string;
  readonly value: number;
  readonly limit: number;
  readonly unit?: string;
}

/** A script for the page, which notes the moment when the text appears. */
export const noteMoment = (text: string) => `
  (function look() {
    if (document.body?.innerText.includes(${JSON.stringify(text)})) console.debug('ready', performance.now());
    else requestAnimationFrame(look);
  })()`;

/** The time zone of the school. In other zones, its classes of today could be those of another day. */
export const ZONE = 'Asia/Phnom_Penh';

/** A phone on which a language was chosen, so that the app does not ask for it. */
export async function openDevice(browser: Browser) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, timezoneId: ZONE });
  await context.addInitScript(`localStorage.setItem('TREVOLK_CLOUD_LANGUAGE', 'en')`);
  return context;
}

/**
 * Starts from a blank page, since leaving another page takes time too. The page itself notes the moment, as questions
 * would slow it down.
 */
export async function momentOf(page: Page, address: string): Promise<number> {
  await page.goto('about:blank');
  const told = page.waitForEvent('console', (message) => message.text().startsWith('ready'));
  await page.goto(address, { waitUntil: 'commit' });
  return Number((await told).text().split(' ')[1]);
}
