import { readFile } from 'node:fs/promises';
import type { StoredFiles } from './storedFiles';

export interface Page {
  readonly html: string;
  /** What the page may load and run. */
  readonly policy: string;
}

const style = `<style>
  body { margin: 0; background: #f2f3fa; font: 16px/1.6 system-ui, 'Noto Sans Khmer', sans-serif; color: #202124 }
  main { max-width: 800px; margin: 0 auto; padding: 16px }
  article { background: #fff; padding: 32px; border-radius: 8px; overflow-wrap: anywhere }
  canvas, img { display: block; max-width: 100%; margin: 0 auto 12px; background: #fff }
</style>`;

const page = (content: string) =>
  `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">${style}<main>${content}</main>`;

/** Documents of the school as web pages, as online viewers show them. */
export async function viewDocument(address: string, files: StoredFiles): Promise<Page | null> {
  const [, name] = /\/files\/o\/([^?#]+)/.exec(address) ?? [];
  const found = name ? await files.find(decodeURIComponent(name)) : null;
  if (!found) return null;
  const nothing = { policy: "default-src 'none'; style-src 'unsafe-inline'; img-src data:" };

  if (found.type === 'application/pdf') {
    const source = JSON.stringify(`/files/o/${name}`).replaceAll('<', '\\u003c');
    return {
      html: page(`<script type="module">
        import { getDocument, GlobalWorkerOptions } from '/viewer/pdf.min.mjs';
        GlobalWorkerOptions.workerSrc = '/viewer/pdf.worker.min.mjs';
        const file = await getDocument(${source}).promise;
        for (let number = 1; number <= file.numPages; number++) {
          const page = await file.getPage(number);
          const viewport = page.getViewport({ scale: 2 });
          const canvas = document.createElement('canvas');
          Object.assign(canvas, { width: viewport.width, height: viewport.height });
          canvas.setAttribute('role', 'img');
          canvas.setAttribute('aria-label', 'Page ' + number);
          document.querySelector('main').append(canvas);
          await page.render({ canvasContext: canvas.getContext('2d'), viewport, canvas }).promise;
        }
      </script>`),
      policy: "default-src 'self' data: blob:; script-src 'self' 'unsafe-inline'; style-src 'unsafe-inline'",
    };
  }
  if (found.type.includes('wordprocessingml')) {
    const { convertToHtml } = await import('mammoth');
    const { value } = await convertToHtml({ buffer: await readFile(found.file) });
    // The text is somebody else's: the policy lets nothing in it run.
    return { html: page(`<article>${value}</article>`), ...nothing };
  }
  return { html: page('<p>This kind of file has no preview.</p>'), ...nothing };
}

/** The parts of the PDF reader that its page asks for. */
export const viewerPart = (name: string) =>
  /^pdf(\.worker)?\.min\.mjs$/.test(name) ? `node_modules/pdfjs-dist/build/${name}` : null;
