import {
  type APIRequestContext,
  type Browser,
  type BrowserContext,
  type BrowserContextOptions,
  expect,
  type Page,
  test as base,
  type WebSocketRoute,
} from '@playwright/test';
import { translator } from '../app/foundation/translator';
import { startSchool } from '../local-cloud/startSchool';

type Fields = Readonly<Record<string, unknown>>;
interface Stored {
  readonly id: string;
  readonly fields: Fields;
}

/** Reads and changes the sample school from outside the app, like its office. */
export class School {
  constructor(private readonly request: APIRequestContext) {}

  private async ask(method: 'get' | 'post' | 'put' | 'delete', path: string, data?: unknown) {
    return (await this.request[method](`/control/${path}`, data === undefined ? {} : { data })).json();
  }

  reset = (school: 'sample' | 'empty' = 'sample') => this.ask('post', 'reset', { school });
  document = (path: string): Promise<Fields> => this.ask('get', `documents/${path}`);
  collection = (path: string): Promise<readonly Stored[]> => this.ask('get', `documents/${path}`);
  put = (documents: Readonly<Record<string, Fields | null>>) => this.ask('put', 'documents', documents);
  putAccount = (account: Fields) => this.ask('put', 'accounts', [account]);
  removeAccount = (uid: string) => this.ask('delete', `accounts/${uid}`);
  presence = (uid: string): Promise<Fields> => this.ask('get', `presence/status/${uid}`);
  faults = (faults: Fields) => this.ask('post', 'faults', faults);
  refusals = (): Promise<readonly string[]> => this.ask('get', 'refusals');
  push = (message: Fields) => this.ask('post', 'push', message);
  /** Moves the school's clock against those of the devices. */
  turnClock = (offsetMs: number) => this.ask('post', 'clock', { offsetMs });
}

/** A date in the form of stored documents. */
export const time = (ms: number) => ({ $time: ms });

export const minutes = (count: number) => count * 60_000;

/** Prepares a device on which this person signed in earlier. */
export async function rememberAccount(context: BrowserContext, school: School, uid: string, loginType = 'STUDENT') {
  const collection = { STUDENT: 'students', PARENT: 'parents', INSTRUCTOR: 'employees' }[loginType];
  const profile = await school.document(`${collection}/${uid}`);
  await context.addInitScript(
    (texts) => {
      if (localStorage.getItem('REMEMBERED')) return;
      for (const [key, text] of Object.entries(texts)) localStorage.setItem(key, text);
    },
    {
      REMEMBERED: 'yes',
      '@storage_trevolk_classroom_account': JSON.stringify(profile),
      '@storage_trx_classroom_login_type': JSON.stringify({ loginType }),
      LOCAL_CLOUD_USER: JSON.stringify({ uid, email: `${uid}@school.test` }),
    },
  );
}

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** One of the main tabs, or of those of a class. */
export const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

/** Checks which tab is open. */
export const expectTab = (page: Page, name: string) => expect(tab(page, name)).toHaveAttribute('aria-selected', 'true');

declare const app: { open: (route: string, params?: object) => void };

/** Opens a page directly, without the way that leads to it. */
export const openRoute = (page: Page, route: string, params?: object) =>
  page.evaluate(([to, more]) => app.open(to, more), [route, params] as const);

/** The tests use people and classes of this school, whichever `.env` names. */
export const SCHOOL = { EXPO_PUBLIC_SCHOOL: 'lrd_school', TZ: 'Asia/Phnom_Penh' };

interface Journey {
  school: School;
  /** The language that was chosen on the device. Null for a new device, which asks for one. */
  language: 'en' | 'kh' | null;
}

const speak = (context: BrowserContext, language: string) =>
  context.addInitScript((chosen) => (localStorage['TREVOLK_CLOUD_LANGUAGE'] ??= chosen), language);

/** The device of another person. */
export async function anotherDevice(browser: Browser, options?: BrowserContextOptions): Promise<BrowserContext> {
  const context = await browser.newContext(options);
  await speak(context, 'en');
  return context;
}

/** Sets the clock of a device wrong by so many milliseconds. Call it before the device opens a page. */
export const setClock = (context: BrowserContext, off: number) =>
  context.addInitScript((by) => {
    const Real = Date;
    const now = () => Real.now() + by;
    globalThis.Date = new Proxy(Real, {
      construct: (_target, args) => (args.length ? Reflect.construct(Real, args) : new Real(now())),
      get: (target, name) => (name === 'now' ? now : Reflect.get(target, name)),
    });
  }, off);

/**
 * Lets a test cut the connection of one device, open it again, and make it slow: then each message takes `way`
 * milliseconds, in both directions. Call it before the device opens a page. Unlike `faults`, it leaves all others alone.
 */
export async function lineOf(context: BrowserContext, way = 0) {
  const open = new Set<WebSocketRoute>();
  let isCut = false;
  /** The connection breaks at the next write that names this place. */
  let last: { readonly place: string; readonly isAnswerLost: boolean } | undefined;
  /** From the next write that names this place, nothing arrives any more until the line is mended. */
  let stallsAt: string | undefined;
  let stalled: Promise<void> | undefined;
  let flow = () => {};
  async function cut() {
    isCut = true;
    await context.setOffline(true);
    await Promise.all([...open].map((socket) => socket.close()));
    open.clear();
  }
  await context.routeWebSocket(/.*/, (socket) => {
    if (isCut) return void socket.close();
    const school = socket.connectToServer();
    open.add(socket);
    const later = (act: () => unknown) => void (stalled ? stalled.then(act) : way ? setTimeout(act, way) : act());
    const answer = (reply: string | Buffer) => later(() => open.has(socket) && socket.send(reply));
    let lastWrite: unknown;
    socket.onMessage((ask) => {
      const { id, call } = JSON.parse(String(ask));
      if (last && call === 'write' && ask.includes(last.place)) lastWrite = id;
      if (stallsAt && call === 'write' && ask.includes(stallsAt)) {
        stallsAt = undefined;
        stalled = new Promise((resolve) => (flow = resolve));
      }
      later(() => school.send(ask));
    });
    school.onMessage((reply) => {
      if (lastWrite === undefined) return answer(reply);
      if (!last?.isAnswerLost) answer(reply);
      if (last?.isAnswerLost || JSON.parse(String(reply)).id === lastWrite) void cut();
    });
  });
  return {
    cut,
    /** Cuts the connection as soon as the device hears that the school has stored something in this place. */
    cutAfterWrite(place: string) {
      last = { place, isAnswerLost: false };
    },
    /** Cuts it right behind the next write to this place: the school does that, but its answer is lost. */
    cutBehindWrite(place: string) {
      last = { place, isAnswerLost: true };
    },
    /** The next write to this place stays on its way until the line is mended, and so does all that follows. */
    stallAtWrite(place: string) {
      stallsAt = place;
    },
    async mend() {
      isCut = false;
      last = stalled = undefined;
      flow();
      await context.setOffline(false);
    },
  };
}

/** Each test starts with a new sample school. */
export const test = base.extend<Journey, { home: string }>({
  /** The address of the school. Tests that run at the same time have their own. */
  home: [
    // eslint-disable-next-line no-empty-pattern -- Playwright wants to read here what is needed
    async ({}, provide, { parallelIndex, project }) => {
      if (!parallelIndex) return provide(project.use.baseURL ?? '');
      const own = await startSchool({ ...SCHOOL, SCHOOL_DATA: `test-results/school-${parallelIndex}` });
      await provide(own.address);
      await own.kill();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ home }, provide) => provide(home),
  language: ['en', { option: true }],
  context: async ({ context, language }, provide) => {
    translator.locale = language ?? 'en';
    if (language) await speak(context, language);
    const outside: string[] = [];
    context.on('request', (request) => {
      const { protocol, hostname } = new URL(request.url());
      // Requests of the app may only go to this machine. Pages that a person opens beside it may be anywhere.
      const isOwn = !/^(http|ws)/.test(protocol) || hostname === 'localhost' || request.isNavigationRequest();
      if (!isOwn) outside.push(request.url());
    });
    await provide(context);
    expect(outside, 'what the app asked of the internet').toEqual([]);
  },
  school: [
    async ({ browser, request }, provide) => {
      const school = new School(request);
      await school.reset();
      await provide(school);
      // Otherwise the devices of other people would go on in the next test.
      await Promise.all(browser.contexts().map((device) => device.close()));
      expect(await school.refusals(), 'what the access rules refuse').toEqual([]);
    },
    { auto: true },
  ],
});

export { expect };
