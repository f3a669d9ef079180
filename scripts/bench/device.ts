import type { Browser, Page } from '@playwright/test';

/** What was measured, and what it may be at most. */
export interface Figure {
  readonly what: string;
  readonly value: number;
  readonly limit: number;
  readonly unit?: string;
}

/** Tells the moment at which the text is first there to be read or touched. A page runs it as it stands here. */
export const noteMoment = (text: string) => `
  (function look() {
    if (document.body?.innerText.includes(${JSON.stringify(text)})) console.debug('ready', performance.now());
    else requestAnimationFrame(look);
  })()`;

/** Where the school is. Its classes of today are others in the evening of Europe. */
export const ZONE = 'Asia/Phnom_Penh';

/** A phone whose owner has chosen a language, so that nobody asks for it. */
export async function openDevice(browser: Browser) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, timezoneId: ZONE });
  await context.addInitScript(`localStorage.setItem('TREVOLK_CLOUD_LANGUAGE', 'en')`);
  return context;
}

/** From a blank page, since leaving another one takes its own time. The page is not asked, which would hold it up. */
export async function momentOf(page: Page, address: string): Promise<number> {
  await page.goto('about:blank');
  const told = page.waitForEvent('console', (message) => message.text().startsWith('ready'));
  await page.goto(address, { waitUntil: 'commit' });
  return Number((await told).text().split(' ')[1]);
}
