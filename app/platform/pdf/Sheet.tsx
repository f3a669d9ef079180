import type { PDFDocumentProxy } from 'pdfjs-dist';
import { useEffect, useRef, useState } from 'react';
import { textOf } from './openDocument';

/** Phones show nothing, or close the page, when a picture has more points than this. */
const LARGEST = 8_000_000;

interface Props {
  file: PDFDocumentProxy;
  number: number;
  scale: number;
  /** Width of the window, in points. */
  room: number;
  /** Width by height of the first page, until this one's is known. */
  shape: number;
}

/** One page. It is only drawn while it is near the screen, since its picture takes much memory. */
export function Sheet({ file, number, scale, room, shape }: Props) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [near, setNear] = useState(number === 1);
  const [text, setText] = useState<string>();
  const [ratio, setRatio] = useState(shape);

  useEffect(() => {
    const observer = new IntersectionObserver(([entry]) => setNear(!!entry?.isIntersecting), { rootMargin: '50% 0%' });
    if (canvas.current) observer.observe(canvas.current);
    return () => observer.disconnect();
  }, []);

  useEffect(() => {
    const sheet = canvas.current;
    if (!near || !sheet) return;
    let isWanted = true;
    let stop = () => {};
    async function draw(sheet: HTMLCanvasElement) {
      const page = await file.getPage(number);
      if (!isWanted) return;
      const { width, height } = page.getViewport({ scale: 1 });
      setRatio(width / height);
      const sharp = (sheet.clientWidth * Math.max(2, devicePixelRatio)) / width;
      const viewport = page.getViewport({ scale: Math.min(sharp, Math.sqrt(LARGEST / (width * height))) });
      // The old picture stays until the new one is done.
      const fresh = document.createElement('canvas');
      Object.assign(fresh, { width: viewport.width, height: viewport.height });
      const drawing = page.render({ canvas: fresh, viewport });
      stop = () => drawing.cancel();
      await drawing.promise;
      if (!isWanted) return;
      Object.assign(sheet, { width: fresh.width, height: fresh.height });
      sheet.getContext('2d')?.drawImage(fresh, 0, 0);
      fresh.width = 0;
      setText(await textOf(page));
    }
    // A page that can't be drawn stays white.
    draw(sheet).catch(() => {});
    return () => {
      isWanted = false;
      stop();
    };
  }, [file, number, near, scale, room]);

  useEffect(() => {
    if (!near && canvas.current) canvas.current.width = 0;
  }, [near]);

  const look = { display: 'block', width: `${100 * scale}%`, maxWidth: 900 * scale, margin: '0 auto 12px' };
  return (
    <canvas ref={canvas} role="img" aria-label={text} style={{ ...look, background: '#fff', aspectRatio: ratio }} />
  );
}
