/** Space above and below the text of a page. */
export const EDGE = 36;
const ROOM = `min(${EDGE}px, 8vh)`;

/** Some computers have no Khmer font. */
const khmerFace = (address: string) =>
  `@font-face { font-family: Khmer; src: url("${address}"); unicode-range: U+1780-17FF, U+19E0-19FF }`;

/**
 * The page into which a book's text is put. The app can reach into it, but not the other way round. No code of a book
 * runs, and nothing outside the book is fetched but the app's own Khmer font.
 */
export const emptyBook = (khmerFont = '') => `<!doctype html><meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; img-src data:; font-src data: ${khmerFont.replace(/[?#].*/, '')}; style-src 'unsafe-inline'">
<style>
  ${khmerFont && khmerFace(khmerFont)}
  html { font-size: var(--size); -webkit-text-size-adjust: none; text-size-adjust: none }
  html, body, main { height: 100%; margin: 0; overflow: hidden }
  main { position: relative }
  article { overflow-wrap: break-word }
  section { padding: 0 max(20px, 6%, (100% - 640px) / 2) }
  .scrolled section { padding-top: ${ROOM}; padding-bottom: ${ROOM} }
  .paginated article { box-sizing: border-box; height: 100%; padding: ${ROOM} 0; columns: calc(100vw / var(--columns) - 1px) var(--columns); column-gap: 0; column-fill: auto }
  .paginated section + section { break-before: column }
  i { position: absolute; top: 0; width: 1px; height: 1px }
</style><main><article></article><i></i></main>`;

const KHMER = '.khmer { font-family: Khmer, serif !important }';

/** Defaults for a chapter, below the book's own styles. */
export const USUAL_STYLE = `
  body { font-family: Georgia, serif; line-height: 1.6 }
  img, svg { height: auto }
`;

/**
 * Wins over the book's own styles. A text with a colour or ground of its own could vanish on the colours that the
 * reader chose.
 */
export const CHAPTER_STYLE = `
  :host { display: block }
  html, body { display: block; margin: 0 !important; padding: 0 !important; background: none !important; font-size: var(--size) !important }
  head { display: none }
  * { color: var(--color) !important; background-color: transparent !important }
  p { line-height: max(var(--line), 1em) !important }
  h1, h2, h3, h4, h5 { line-height: max(var(--line), 1.2em) !important; break-inside: avoid; break-after: avoid }
  img, svg { max-height: calc(100vh - 2 * ${ROOM}) !important; object-fit: contain; break-inside: avoid }
  [data-href] { text-decoration: underline }
  ${KHMER}
  pre { white-space: pre-wrap }
  /* Whatever is wider than its page would be printed over the next one. */
  * { min-width: 0 !important; max-width: 100% !important }
  table { table-layout: auto !important }
  table table { width: auto !important }
  td, th { white-space: normal !important; overflow-wrap: anywhere !important }
  dl { break-inside: avoid }
`;

/** For pages with a fixed size, such as those of picture books. They keep their own look. */
export const DRAWN_STYLE = `
  :host { display: block; padding: 0 !important; break-inside: avoid }
  html { display: block; position: relative; margin: 0 auto; overflow: hidden }
  head { display: none }
  ${KHMER}
`;
