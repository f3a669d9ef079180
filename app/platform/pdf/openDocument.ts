import type { PDFDocumentLoadingTask, PDFPageProxy } from 'pdfjs-dist';

export interface Source {
  /** Gives an address that this page can read, or the length of a file that is read in pieces. */
  load: () => Promise<string | number>;
  /** Reads a piece of the file, in Base64. */
  read?: (begin: number, end: number) => Promise<string>;
  /** Reads the decoder for JPEG 2000, in Base64. Many scanners write it, and without it their pages are white. */
  readDecoder: () => Promise<string>;
}

const fromBase64 = (text = '') => Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));

const PIECE = 1 << 18;

/** Reads the document in a worker, so that the page still scrolls. Pages from a phone's own files may not start one. */
async function startWorker() {
  try {
    return new Worker(new URL('pdfjs-dist/legacy/build/pdf.worker.min.mjs', import.meta.url));
  } catch {
    Object.assign(globalThis, { pdfjsWorker: await import('pdfjs-dist/legacy/build/pdf.worker.min.mjs') });
    return null;
  }
}

export async function openDocument({ load, read, readDecoder }: Source): Promise<PDFDocumentLoadingTask> {
  const { getDocument, GlobalWorkerOptions, PDFDataRangeTransport } =
    await import('pdfjs-dist/legacy/build/pdf.min.mjs');
  GlobalWorkerOptions.workerPort ??= await startWorker();
  const source = await load();
  const BinaryDataFactory = class {
    async fetch({ filename }: { filename: string }) {
      if (filename !== 'openjpeg.wasm') throw new Error(`There is no ${filename}.`);
      return fromBase64(await readDecoder());
    }
  };
  const options = { verbosity: 0, isEvalSupported: false, BinaryDataFactory };
  if (typeof source === 'string') return getDocument({ ...options, url: source });

  const range = new PDFDataRangeTransport(source, null);
  range.requestDataRange = async (begin, end) => {
    range.onDataRange(begin, fromBase64(await read?.(begin, end)));
  };
  return getDocument({ ...options, range, rangeChunkSize: PIECE, disableAutoFetch: true, disableStream: true });
}

/** `getTextContent` fails in Safari. */
export async function textOf(page: PDFPageProxy): Promise<string> {
  const reader = page.streamTextContent().getReader();
  const texts: string[] = [];
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    texts.push(...part.value.items.map((item: { str?: string }) => item.str ?? ''));
  }
  return texts.join(' ');
}
