// Counts which documents the pages of each person read.
import type { Browser, Page } from '@playwright/test';
import { type Add, type Kind, openDevice, openPerson, STUDENT } from './device';

interface Message {
  readonly id: number;
  readonly call?: string;
  readonly args?: readonly { readonly $ref?: string; readonly collection?: string }[];
  readonly value?: unknown;
}

const READS = ['get', 'find', 'watch', 'watchQuery'];

/** Follows what a page is told by the school. Gives the documents since the last call, and those that came once more. */
function followReads(page: Page) {
  const asked = new Map<number, Message>();
  const known = new Set<string>();
  const listed = new Set<string>();
  let [read, again] = [0, 0];
  const note = (call: string, path: string, fields?: unknown) => {
    const document = `${path} ${JSON.stringify(fields)}`;
    read++;
    // A page may watch one of those that it has listed, such as a lesson for its comments and likes.
    const isFollowed = call === 'watch' && listed.delete(document);
    if (known.has(document) && !isFollowed) again++;
    known.add(document);
    if (['find', 'watchQuery'].includes(call)) listed.add(document);
  };
  page.on('websocket', (line) => {
    line.on('framesent', ({ payload }) => {
      const message = JSON.parse(String(payload)) as Message;
      if (READS.includes(message.call ?? '')) asked.set(message.id, message);
    });
    line.on('framereceived', ({ payload }) => {
      const { id, value } = JSON.parse(String(payload)) as Message;
      const { call = '', args: [what] = [] } = asked.get(id) ?? {};
      if (!what) return;
      const found = Array.isArray(value) ? (value as readonly { id: string; fields: unknown }[]) : undefined;
      if (!found) note(call, `${what.$ref}`, value);
      else if (!found.length) note(call, JSON.stringify(what));
      for (const { id: name, fields } of found ?? []) note(call, `${what.collection}/${name}`, fields);
    });
  });
  return {
    count: () => read,
    take() {
      const taken = { read, again };
      [read, again] = [0, 0];
      return taken;
    },
  };
}

type Way = readonly (readonly [what: string, open: (page: Page) => Promise<unknown>])[];

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).first();
const classroom = [
  'the classroom',
  (page: Page) => page.getByRole('tab', { name: 'Account', exact: true }).click(),
] as const;
const people = ['its people', (page: Page) => page.getByRole('tab', { name: 'People' }).click()] as const;

const ways: Readonly<Record<string, { readonly account?: readonly [Kind, string]; readonly way: Way }>> = {
  guest: { way: [classroom] },
  student: {
    account: ['STUDENT', STUDENT],
    way: [classroom, ['a class', (page) => button(page, 'គណិតវិទ្យា').click()], people],
  },
  parent: {
    account: ['PARENT', 'parent_1'],
    way: [
      classroom,
      ['a child', (page) => button(page, 'View details').click()],
      ['a class', (page) => button(page, /^Mathematics/).click()],
    ],
  },
  lecturer: {
    account: ['INSTRUCTOR', 'lecturer_t001'],
    way: [classroom, ['a class', (page) => button(page, /Mathematics/).click()], people],
  },
};

/** Counts the documents that each person's pages read. None may come twice. */
export async function countReads(browser: Browser, address: string, add: Add) {
  for (const [who, { account, way }] of Object.entries(ways)) {
    const context = await (account ? openPerson(browser, address, ...account) : openDevice(browser));
    const page = await context.newPage();
    const reads = followReads(page);
    const start = ['the app', () => page.goto(address)] as const;
    for (const [what, open] of [start, ...way]) {
      await open(page);
      await page.waitForTimeout(500);
      for (let before = -1; before !== reads.count(); await page.waitForTimeout(1000)) before = reads.count();
      const { read, again } = reads.take();
      add(`documents read to open ${what}, as a ${who}`, read, read - again);
    }
    await context.close();
  }
}
