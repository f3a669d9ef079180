import type { AddressOfFont, LoadFonts } from './types';

const addresses = new Map<string, string>();
export const addressOfFont: AddressOfFont = (name) => addresses.get(name);

/** The browser fetches a font when a text first needs it, and shows its own until then. */
export const loadFonts: LoadFonts = async (files) => {
  for (const [name, file] of Object.entries(files)) {
    addresses.set(name, new URL(`${file}`, document.baseURI).href);
    document.fonts.add(new FontFace(name, `url("${file}")`, { display: 'fallback' }));
  }
};

/** Waits for icon fonts, since icons would be empty boxes in any other font. Fails without a connection. */
export const fetchFonts: LoadFonts = async (files) => {
  for (const [name, file] of Object.entries(files)) {
    document.fonts.add(await new FontFace(name, `url("${file}")`).load());
  }
};
