import type { AddressOfFont, LoadFonts } from './types';

const addresses = new Map<string, string>();
export const addressOfFont: AddressOfFont = (name) => addresses.get(name);

/** Milliseconds after which a browser gives up on a font that is `fallback`: it keeps its own for as long as the app is open. */
const PATIENCE = 3000;

/** The browser fetches a font when a text first needs it, and shows its own until then. */
export const loadFonts: LoadFonts = async (files) => {
  const start = performance.now();
  for (const [name, file] of Object.entries(files)) {
    const source = `url("${file}")`;
    addresses.set(name, new URL(`${file}`, document.baseURI).href);
    const font = new FontFace(name, source, { display: 'fallback' });
    document.fonts.add(font);
    // On a slow connection it comes later than that. The browser only uses it when it is added once more.
    const showLate = async () => {
      if (performance.now() - start > PATIENCE) document.fonts.add(await new FontFace(name, source).load());
    };
    font.loaded.then(showLate).catch(() => {});
  }
};

/**
 * Waits for icon fonts, since icons would be empty boxes in any other font. Fails without a connection. The browser would
 * fetch a font that no text needs yet after everything else.
 */
export const fetchFonts: LoadFonts = async (files) => {
  for (const [name, file] of Object.entries(files)) {
    const content = await (await fetch(`${file}`)).arrayBuffer();
    document.fonts.add(await new FontFace(name, content).load());
  }
};
