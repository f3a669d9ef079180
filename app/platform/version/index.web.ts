import type { CanStart, FetchOwn, FinishFirst, IsInUse, WhenReplaced } from './types';

export type * from './types';

/** The scripts that a start page names. A new content has a new name. */
const scriptsIn = (page: string): readonly string[] => page.match(/\/_expo\/[^"]+\.js/g) ?? [];

/** Those of this version. What is loaded later stands in the head. */
const ownScripts = () =>
  [...document.querySelectorAll('body > script, #shared-code')].flatMap(({ outerHTML }) => scriptsIn(outerHTML));

const STARTS = 'NEW_STARTS';
const HOUR = 3_600_000;

/**
 * Whether the app may start anew for this version. If it finds the former one again, from a cache or from a server that
 * does not have the new one yet, it must not go on like that. It fails in browsers that keep nothing.
 */
function isFirstStart(version: string): boolean {
  const starts = JSON.parse(sessionStorage.getItem(STARTS) ?? '{}');
  if (Date.now() - (starts[version] ?? 0) < HOUR) return false;
  sessionStorage.setItem(STARTS, JSON.stringify({ ...starts, [version]: Date.now() }));
  return true;
}

const latestScripts = async () => scriptsIn(await (await fetch('/', { cache: 'no-cache' })).text());

export const canStart: CanStart = () =>
  latestScripts().then(
    ({ length }) => length > 0,
    () => false,
  );

async function isReplaced(missing: string): Promise<boolean> {
  const latest = await latestScripts();
  const isOther = latest.length > 0 && ownScripts().some((script) => !latest.includes(script));
  // Browsers may remember for a year that a file was missing, although it is there by now.
  if (!isOther) await fetch(missing, { cache: 'reload' });
  return isOther && isFirstStart(latest.join());
}

let onReplaced: Parameters<WhenReplaced>[0] | undefined;

export const whenReplaced: WhenReplaced = (act) => {
  onReplaced = act;
  return () => (onReplaced = undefined);
};

async function miss(address: string) {
  // Without a connection the question fails too. Then the file is only lost with the line.
  if (!onReplaced || !(await isReplaced(address).catch(() => false))) return;
  onReplaced?.(() => location.reload());
  onReplaced = undefined;
}

/** Tells of scripts and pictures. Some web servers answer with their start page, which is no script. */
function hearOfMissing({ target, filename, error }: ErrorEvent) {
  const address = error instanceof SyntaxError ? filename : (target as Partial<HTMLScriptElement> | null)?.src;
  if (address && /^\/(_expo|assets)\//.test(new URL(address).pathname)) void miss(address);
}
addEventListener('error', hearOfMissing, true);

export const fetchOwn: FetchOwn = async (address) => {
  const answer = await fetch(address);
  if (answer.ok && !answer.headers.get('Content-Type')?.startsWith('text/html')) return answer;
  void miss(address);
  throw new Error(`${address} is missing.`);
};

/** Milliseconds without a key or a press after which a person seems to be done. */
const CALM = 3000;
let latestTouch = 0;
for (const touch of ['input', 'pointerdown']) addEventListener(touch, () => (latestTouch = performance.now()), true);

const works = new Set<Promise<unknown>>();

export const isInUse: IsInUse = () =>
  works.size > 0 ||
  performance.now() - latestTouch < CALM ||
  // What is typed into the page of another site, such as that of the school's exams, can't be kept.
  !!document.querySelector('iframe[sandbox~=allow-forms]');

/** Milliseconds after which the app no longer waits. Old browsers never tell that a picker was closed. */
const PATIENCE = 300_000;

export const finishFirst: FinishFirst = (work) => {
  const end = () => void works.delete(work);
  works.add(work);
  work.then(end, end);
  setTimeout(end, PATIENCE);
  return work;
};
