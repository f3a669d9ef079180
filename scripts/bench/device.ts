import type { Browser, BrowserContext, Page } from '@playwright/test';

/** A measured figure and its limit. */
export interface Figure {
  readonly what: string;
  readonly value: number;
  readonly limit: number;
  readonly unit?: string;
}

export type Add = (what: string, value: number, limit: number, unit?: string) => void;

export const median = (values: readonly number[]) =>
  [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? NaN;

/** A script for the page, which notes the moment when the text appears. */
export const noteMoment = (text: string) => `
  (function look() {
    if (document.body?.innerText.includes(${JSON.stringify(text)})) console.debug('ready', performance.now());
    else requestAnimationFrame(look);
  })()`;

/** The time zone of the school. In other zones, its classes of today could be those of another day. */
export const ZONE = 'Asia/Phnom_Penh';

export type Fields = Readonly<Record<string, unknown>>;

/** Reads and changes the school from outside the app. */
export const ask = async <Answer>(address: string, path: string, body?: object): Promise<Answer> => {
  const call = body && { method: 'PUT', body: JSON.stringify(body) };
  return (await fetch(`${address}/control/${path}`, call)).json() as Promise<Answer>;
};

export const STUDENT = 'student_1001';

const collections = { STUDENT: 'students', PARENT: 'parents', INSTRUCTOR: 'employees' } as const;
export type Kind = keyof typeof collections;

/** A phone on which a language was chosen, so that the app does not ask for it. */
export async function openDevice(browser: Browser) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, timezoneId: ZONE });
  await context.addInitScript(`localStorage.setItem('TREVOLK_CLOUD_LANGUAGE', 'en')`);
  return context;
}

/** A phone on which this person signed in earlier. */
export async function openPerson(
  browser: Browser,
  address: string,
  loginType: Kind,
  uid: string,
): Promise<BrowserContext> {
  const context = await openDevice(browser);
  const kept = {
    '@storage_trevolk_classroom_account': await ask<Fields>(address, `documents/${collections[loginType]}/${uid}`),
    '@storage_trx_classroom_login_type': { loginType },
    LOCAL_CLOUD_USER: { uid, email: `${uid}@school.test` },
  };
  for (const [name, value] of Object.entries(kept)) {
    await context.addInitScript(`localStorage.setItem('${name}', ${JSON.stringify(JSON.stringify(value))})`);
  }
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
