import { fetchOwn } from '../version';
import type { AddressOfFont, FetchFonts, LoadFonts } from './types';

const addresses = new Map<string, string>();
export const addressOfFont: AddressOfFont = (name) => addresses.get(name);

/** Milliseconds after which a browser gives up on a font that is `fallback`: it keeps its own for as long as the app is open. */
const PATIENCE = 3000;
/** Milliseconds in which the app's own code comes over a quick connection, or from the browser itself. */
const QUICK = 2000;

/** The browser fetches a font when a text first needs it, and shows its own until then. */
function offer(name: string, file: string) {
  const start = performance.now();
  const source = `url("${file}")`;
  const font = new FontFace(name, source, { display: 'fallback' });
  document.fonts.add(font);
  // On a slow connection it comes later than that. The browser only uses it when it is added once more.
  const showLate = async () => {
    if (performance.now() - start > PATIENCE) document.fonts.add(await new FontFace(name, source).load());
  };
  font.loaded.then(showLate).catch(() => {});
}

const isSlow = () =>
  performance.getEntriesByType('resource').some(({ name, duration }) => /\/entry-/.test(name) && duration > QUICK);

/** Whether the browser has the file from an earlier visit. */
const isKept = (file: string) =>
  fetch(file, { cache: 'only-if-cached', mode: 'same-origin' }).then(
    ({ ok }) => ok,
    () => false,
  );

/** One font after the other, so that the next page never waits for more than one. */
async function fetchInTurn(files: readonly (readonly [name: string, file: string])[], turn: () => Promise<void>) {
  const kept = await Promise.all(files.map(([, file]) => isKept(file)));
  files.forEach((font, index) => kept[index] && offer(...font));
  for (const [name, file] of files.filter((_font, index) => !kept[index])) {
    await turn();
    const font = await new FontFace(name, `url("${file}")`).load().catch(() => null);
    if (font) document.fonts.add(font);
  }
}

export const loadFonts: LoadFonts = async (files, turn) => {
  const fonts = Object.entries(files).map(([name, file]) => [name, `${file}`] as const);
  for (const [name, file] of fonts) addresses.set(name, new URL(file, document.baseURI).href);
  // On a quick connection all come with the first page, so that nobody sees its letters change.
  if (turn && isSlow()) void fetchInTurn(fonts, turn);
  else fonts.forEach((font) => offer(...font));
};

/**
 * Waits for icon fonts, since icons would be empty boxes in any other font. Fails without a connection. The browser would
 * fetch a font that no text needs yet after everything else.
 */
export const fetchFonts: FetchFonts = async (files) => {
  for (const [name, file] of Object.entries(files)) {
    const content = await (await fetchOwn(`${file}`)).arrayBuffer();
    document.fonts.add(await new FontFace(name, content).load());
  }
};
