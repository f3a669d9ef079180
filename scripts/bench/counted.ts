// Figures that don't depend on the speed of the machine: documents, kilobytes and rows. They are counted on the sample
// school at an address.
import type { Browser, Locator, Page } from '@playwright/test';
import { MOST_SCRIPT } from '../firstScript.mjs';
import {
  type Add,
  ask,
  type Fields,
  type Figure,
  momentOf,
  noteMoment,
  openDevice,
  openPerson,
  STUDENT,
} from './device';

const PEER = 'student_1002';
const CLASS = 'academic_year/school_year_12/schedules/class_math_8a';

const countIn = async (address: string, collection: string) =>
  (await ask<readonly unknown[]>(address, `documents/${collection}`)).length;

/** The number of documents that were read so far. Waits until it no longer changes. */
async function readSoFar(page: Page, address: string, before = NaN): Promise<number> {
  const { read } = await ask<{ read: number }>(address, 'usage');
  if (read === before) return read;
  await page.waitForTimeout(1000);
  return readSoFar(page, address, read);
}

/** The number of documents that are read while something opens, until its text appears. */
async function readWhile(page: Page, address: string, open: () => Promise<unknown>, text: string): Promise<number> {
  const before = await readSoFar(page, address);
  await open();
  await page.getByText(text).last().waitFor();
  return (await readSoFar(page, address)) - before;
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

/** Fills the chat of two students with this many messages. */
async function writeChat(address: string, count: number) {
  const start = Date.now() - count * 60_000;
  const messages = Array.from({ length: count }, (_, index) => {
    const key = `message_${String(index).padStart(5, '0')}`;
    const sentAt = start + index * 60_000;
    const [senderKey, receiverKey] = index % 2 ? [STUDENT, PEER] : [PEER, STUDENT];
    const fields = {
      ...{ key, senderKey, receiverKey, type: 'text', files: [], is_seen: true },
      chatText: `Message ${index + 1}`,
      page_key: Number(new Date(sentAt).toISOString().replace(/\D/g, '').slice(0, 14)),
      date_created: { $time: sentAt },
    };
    return [`students/${STUDENT}/chat_rooms/${PEER}/chats/${key}`, fields];
  });
  await ask(address, 'documents', Object.fromEntries(messages));
}

/** Opens a class, its people, and a chat of 2,000 messages with one of them. */
export async function openLongChat(browser: Browser, address: string, add: Add = () => {}): Promise<Page> {
  await writeChat(address, 2000);
  const page = await (await openPerson(browser, address, 'STUDENT', STUDENT)).newPage();
  await page.goto(address);
  await page.getByRole('tab', { name: 'Account', exact: true }).click();
  const mathematics = page.getByRole('button', { name: 'គណិតវិទ្យា', exact: true });
  await mathematics.waitFor();
  const open = (control: Locator, text: string) => readWhile(page, address, () => control.click(), text);
  // Five lessons, each with its chapter, teacher, counters and like; then the teacher, the session and the meeting.
  add('documents read to open a class', await open(mathematics, 'Attachments:'), 5 * 5 + 8);
  // Each classmate's photo is part of their own profile.
  const classmates = await countIn(address, `${CLASS}/students`);
  const people = page.getByRole('tab', { name: 'People' });
  add('documents read to open its list of people', await open(people, 'Classmate'), 2 * classmates);
  // Fifty messages, and the profile of the other person.
  const peer = page.getByRole('button', { name: /Keo Sreymom/ });
  add('documents read to open a chat of 2,000 messages', await open(peer, 'Message 2000'), 50 + 1);
  return page;
}

const countRows = (page: Page) => page.getByText(/^Student \d+$/).count();

/** Shows this many rows in a window of this height, and returns how many of them are mounted after `time`. */
async function rowsMounted(page: Page, height: number, rows: number, time: number): Promise<number> {
  await page.setViewportSize({ width: 390, height });
  await page.getByRole('button', { name: 'rows', exact: true }).click();
  await page.getByRole('button', { name: `${rows} rows`, exact: true }).click();
  await page.waitForTimeout(time);
  return countRows(page);
}

/** A library of a few books has as many. */
const MOST_ELEMENTS = 1500;

/** Adds books to the library until it has 600, all of them new and in the charts, and counts what it draws. */
async function libraryElements(browser: Browser, address: string): Promise<number> {
  const collection = 'stores/lrd_school/book_store_books';
  const known = await ask<readonly { readonly fields: Fields }[]>(address, `documents/${collection}`);
  const sectionKey = [...new Set(known.flatMap(({ fields }) => fields.sectionKey as readonly string[]))];
  const books = Array.from({ length: 600 - known.length }, (_, index) => {
    const key = `book_of_many_${index}`;
    return [`${collection}/${key}`, { ...known[0]?.fields, key, name: `Book ${index}`, sectionKey }];
  });
  await ask(address, 'documents', Object.fromEntries(books));
  const page = await (await openDevice(browser)).newPage();
  await page.goto(address);
  await page.getByRole('tab', { name: 'More', exact: true }).waitFor();
  await page.evaluate(`window.app.open('BOOK_LIBRARY')`);
  await page.getByText('Top charts').waitFor();
  await page.waitForTimeout(2000);
  const count = await page.evaluate<number>(`document.querySelectorAll('*').length`);
  await page.context().close();
  return count;
}

/**
 * Window heights, starting with a small phone. At one height in seven, the edge of the window falls between two rows,
 * and a list that looks for a row there must not go on to its end.
 */
const HEIGHTS = Array.from({ length: 16 }, (_, index) => 640 + 8 * index);

export async function countedFigures(browser: Browser, address: string): Promise<readonly Figure[]> {
  const figures: Figure[] = [];
  const add: Add = (what, value, limit, unit) => figures.push({ what, value, limit, unit });
  add('script until the first tab', await scriptUntil(browser, address, 'More'), MOST_SCRIPT, ' KB');

  const page = await (await openDevice(browser)).newPage();
  const lists = ['apps_announcements', 'apps_school_programs', 'apps_management_team'];
  const counts = await Promise.all(lists.map((name) => countIn(address, `stores/lrd_school/${name}`)));
  // The lists of the home tab, the guest account, and the school's settings for the app.
  const shown = counts.reduce((sum, count) => sum + count, 3 + 1 + 1);
  add('documents read to open the app', await readWhile(page, address, () => page.goto(address), 'More'), shown + 4);

  await page.evaluate(`window.app.open('GALLERY')`);
  await page.getByRole('button', { name: 'Lists' }).click();
  const few = await rowsMounted(page, Math.max(...HEIGHTS), 50, 2000);
  const many: number[] = [];
  for (const height of HEIGHTS) many.push(await rowsMounted(page, height, 5000, 500));
  add(`rows mounted of 5,000 at ${HEIGHTS.length} window heights, beside 50`, Math.max(...many), few);
  await page.context().close();

  await (await openLongChat(browser, address, add)).context().close();
  add('elements drawn in a library of 600 books', await libraryElements(browser, address), MOST_ELEMENTS);
  return figures;
}
