/** Room above and below a page of text. */
export const EDGE = 36;
const ROOM = `min(${EDGE}px, 8vh)`;

/** Some computers have no Khmer letters. */
const khmerFace = (address: string) =>
  `@font-face { font-family: Khmer; src: url("${address}"); unicode-range: U+1780-17FF, U+19E0-19FF }`;

/**
 * The page in which a book's text lies. The app looks into it from outside, and it can't look back. Nothing in a book
 * runs, and nothing outside it is fetched but the app's own Khmer letters.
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

/** Within a chapter, where the book says nothing else. */
export const USUAL_STYLE = `
  body { font-family: Georgia, serif; line-height: 1.6 }
  img, svg { height: auto }
`;

/**
 * Within a chapter, above the book's own styles. What stands on a coloured ground there would vanish on the reader's
 * colours, so no text keeps either.
 */
export const CHAPTER_STYLE = `
  :host { display: block }
  html, body { display: block; margin: 0 !important; padding: 0 !important; background: none !important; font-size: var(--size) !important }
  head { display: none }
  * { color: var(--color) !important; background-color: transparent !important }
  p { line-height: max(var(--line), 1em) !important }
  h1, h2, h3, h4, h5 { line-height: max(var(--line), 1.2em) !important; break-inside: avoid; break-after: avoid }
  img, svg { max-width: 100% !important; max-height: calc(100vh - 2 * ${ROOM}) !important; object-fit: contain; break-inside: avoid }
  [data-href] { text-decoration: underline }
  ${KHMER}
  pre { white-space: pre-wrap }
  table { max-width: 100% }
`;

/** Within a page that was drawn as a whole, which keeps its own look. */
export const DRAWN_STYLE = `
  :host { display: block; padding: 0 !important; break-inside: avoid }
  html { display: block; position: relative; margin: 0 auto; overflow: hidden }
  head { display: none }
  ${KHMER}
`;
