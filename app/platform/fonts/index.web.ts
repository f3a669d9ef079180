import type { AddressOfFont, LoadFonts } from './types';

const addresses = new Map<string, string>();
export const addressOfFont: AddressOfFont = (name) => addresses.get(name);

/** The browser fetches a face when a text first needs it. Until then, and where it takes long, it has its own. */
export const loadFonts: LoadFonts = async (files) => {
  for (const [name, file] of Object.entries(files)) {
    addresses.set(name, new URL(`${file}`, document.baseURI).href);
    document.fonts.add(new FontFace(name, `url("${file}")`, { display: 'fallback' }));
  }
};

/** For icons, which would be empty boxes in any other face: done when they are there, and fails without a network. */
export const fetchFonts: LoadFonts = async (files) => {
  for (const [name, file] of Object.entries(files)) {
    document.fonts.add(await new FontFace(name, `url("${file}")`).load());
  }
};
