import { unzipSync, zipSync } from 'fflate';

/** The largest unpacked sizes in bytes. Reading a document takes about a hundred times the memory of its texts. */
const LARGEST = { texts: 10_000_000, all: 100_000_000 };

/**
 * Unpacks the archive once and stores it without compression, so that it can't grow beyond the limit while it is read.
 */
function unpacked(archive: Uint8Array): Uint8Array {
  const size = { texts: 0, all: 0 };
  const files = unzipSync(archive, {
    filter({ name, originalSize }) {
      size.all += originalSize;
      if (!/^word\/media\//.test(name)) size.texts += originalSize;
      if (size.all > LARGEST.all || size.texts > LARGEST.texts) throw new Error('The document is too large');
      return true;
    },
  });
  return zipSync(files, { level: 0 });
}

/** Turns a Word document into HTML. Fails if it is damaged or too large. */
export async function htmlOf(archive: Uint8Array): Promise<string> {
  const { convertToHtml } = await import('mammoth');
  const { value } = await convertToHtml({ buffer: Buffer.from(unpacked(archive)) });
  // Only links to web pages, emails, phone numbers and places within the document are kept.
  return value.replace(/ href="(?!https?:|mailto:|tel:|#)[^"]*"/gi, '');
}
