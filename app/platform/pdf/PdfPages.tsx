'use dom';
import type { PDFDocumentProxy } from 'pdfjs-dist';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ViewStyle } from 'react-native';

/** On phones this runs in a web page of its own. What it asks of the app and tells it must therefore wait. */
interface Props {
  /** Gives an address that this page can read. */
  load: () => Promise<string>;
  onLoaded: (pages: number) => Promise<void>;
  onPage: (page: number) => Promise<void>;
  onFailure: () => Promise<void>;
  /** How that page stands in the app. */
  dom?: { style: ViewStyle };
}

/** Reads beside the page, so that it goes on scrolling. Pages of a phone's own files may not start workers. */
async function startWorker() {
  try {
    return new Worker(new URL('pdfjs-dist/legacy/build/pdf.worker.min.mjs', import.meta.url));
  } catch {
    Object.assign(globalThis, { pdfjsWorker: await import('pdfjs-dist/legacy/build/pdf.worker.min.mjs') });
    return null;
  }
}

export default function PdfPages({ load, ...tell }: Props) {
  const [file, setFile] = useState<PDFDocumentProxy>();
  const frame = useRef<HTMLDivElement>(null);
  const page = useRef(0);

  const open = useEffectEvent(async () => {
    const { getDocument, GlobalWorkerOptions } = await import('pdfjs-dist/legacy/build/pdf.min.mjs');
    GlobalWorkerOptions.workerPort ??= await startWorker();
    return getDocument({ url: await load(), verbosity: 0 });
  });
  const loaded = useEffectEvent((found: PDFDocumentProxy) => {
    setFile(found);
    void tell.onLoaded(found.numPages);
    void tell.onPage((page.current = 1));
  });
  const fail = useEffectEvent(() => void tell.onFailure());
  useEffect(() => {
    let shown = true;
    const opening = open();
    opening
      .then((task) => task.promise)
      .then(
        (found) => shown && loaded(found),
        () => shown && fail(),
      );
    return () => {
      shown = false;
      opening.then((task) => task.destroy()).catch(() => {});
    };
  }, []);

  function findPage() {
    const { scrollTop = 0, clientHeight = 0, children = [] } = frame.current ?? {};
    const middle = scrollTop + clientHeight / 2;
    const at = Array.from(children).findLastIndex((sheet) => (sheet as HTMLElement).offsetTop <= middle) + 1;
    if (at && at !== page.current) void tell.onPage((page.current = at));
  }

  return (
    <div ref={frame} onScroll={findPage} style={{ position: 'absolute', inset: 0, overflow: 'auto', padding: 12 }}>
      {file && Array.from({ length: file.numPages }, (_, at) => <Sheet key={at} file={file} number={at + 1} />)}
    </div>
  );
}

/** One page, drawn while it is near. Its picture takes much memory. */
function Sheet({ file, number }: { file: PDFDocumentProxy; number: number }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [near, setNear] = useState(number === 1);
  const [text, setText] = useState<string>();
  const [ratio, setRatio] = useState(210 / 297);

  useEffect(() => {
    const observer = new IntersectionObserver(([entry]) => setNear(!!entry?.isIntersecting), { rootMargin: '100% 0%' });
    if (canvas.current) observer.observe(canvas.current);
    return () => observer.disconnect();
  }, []);

  useEffect(() => {
    const sheet = canvas.current;
    if (!near || !sheet) return;
    let wipe = () => {};
    let shown = true;
    void file.getPage(number).then(async (page) => {
      const { width, height } = page.getViewport({ scale: 1 });
      setRatio(width / height);
      const { items } = await page.getTextContent();
      setText(items.map((item) => ('str' in item ? item.str : '')).join(' '));
      if (!shown) return;
      const viewport = page.getViewport({ scale: (sheet.clientWidth * Math.max(2, devicePixelRatio)) / width });
      Object.assign(sheet, { width: viewport.width, height: viewport.height });
      const drawing = page.render({ canvas: sheet, viewport });
      drawing.promise.catch(() => {});
      wipe = () => drawing.cancel();
    });
    return () => {
      shown = false;
      wipe();
      sheet.width = 0;
    };
  }, [file, number, near]);

  const look = { display: 'block', width: '100%', maxWidth: 900, margin: '0 auto 12px', background: '#fff' };
  return <canvas ref={canvas} role="img" aria-label={text} style={{ ...look, aspectRatio: ratio }} />;
}
