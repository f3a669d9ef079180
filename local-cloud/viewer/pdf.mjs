// Runs in the browser and draws the pages of a PDF that are in view.
// eslint-disable-next-line import/no-unresolved -- an address of the local cloud
import { getDocument, GlobalWorkerOptions } from '/viewer/legacy/build/pdf.min.mjs';

GlobalWorkerOptions.workerSrc = '/viewer/legacy/build/pdf.worker.min.mjs';
const main = document.querySelector('main');

/** Draws a page. The returned function removes the picture, since it takes much memory. */
function draw(page, canvas) {
  // At scale 1 this is the page's own width, the base for the scale below and for the shape of the
  // canvas in `show`.
  const { width } = page.getViewport({ scale: 1 });
  // Makes the picture at least twice as wide as the canvas is on the page. For a canvas 600 wide
  // and a page of 500, a screen with ratio 1 gives scale 2.4 and 1200 pixels, one with ratio 3
  // gives 3.6 and 1800.
  const viewport = page.getViewport({ scale: (canvas.clientWidth * Math.max(2, devicePixelRatio)) / width });
  Object.assign(canvas, { width: viewport.width, height: viewport.height });
  const drawing = page.render({ canvas, viewport });
  // Cancelling rejects this promise, so without a handler a page that leaves the view halfway
  // would count as an unhandled error.
  drawing.promise.catch(() => {});
  return () => {
    drawing.cancel();
    canvas.width = 0;
  };
}

/** Safari can only read the text in pieces. */
async function nameByText(page, canvas) {
  const reader = page.streamTextContent().getReader();
  const texts = [];
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    texts.push(...part.value.items.map(({ str }) => str));
  }
  canvas.setAttribute('aria-label', texts.join(' '));
}

async function show(file) {
  // The observer hands over canvases only, so this leads from each to its page.
  const pages = new Map();
  const wipes = new Map();
  const seen = new IntersectionObserver(
    (changes) => {
      for (const { target, isIntersecting } of changes) {
        // Wiping first keeps two drawings from sharing a canvas.
        wipes.get(target)?.();
        if (isIntersecting) wipes.set(target, draw(pages.get(target), target));
        else wipes.delete(target);
      }
    },
    { rootMargin: '100% 0%' },
  );
  for (let number = 1; number <= file.numPages; number++) {
    const page = await file.getPage(number);
    const { width, height } = page.getViewport({ scale: 1 });
    const canvas = document.createElement('canvas');
    canvas.setAttribute('role', 'img');
    // Set before the canvas is observed, so that an empty one already has the shape of its page.
    canvas.style.aspectRatio = `${width} / ${height}`;
    pages.set(canvas, page);
    main.append(canvas);
    seen.observe(canvas);
    nameByText(page, canvas).catch(console.error);
  }
}

try {
  const { pathname, search } = new URL(new URLSearchParams(location.search).get('url'), location.href);
  const { promise } = getDocument({
    url: pathname + search,
    cMapUrl: '/viewer/cmaps/',
    iccUrl: '/viewer/iccs/',
    standardFontDataUrl: '/viewer/standard_fonts/',
    wasmUrl: '/viewer/wasm/',
  });
  await show(await promise);
} catch (error) {
  console.error(error);
  main.append(document.querySelector('template').content);
}
