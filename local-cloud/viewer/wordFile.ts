import { unzipSync, zipSync } from 'fflate';

/** What a small file may unpack to, in bytes. A reader takes about a hundred times the size of its texts. */
const LARGEST = { texts: 10_000_000, all: 100_000_000 };

/** Stored without compression, an archive can't become larger than it is while it is read. */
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

/** A Word document as HTML. Fails when it is damaged or too large. */
export async function htmlOf(archive: Uint8Array): Promise<string> {
  const { convertToHtml } = await import('mammoth');
  const { value } = await convertToHtml({ buffer: Buffer.from(unpacked(archive)) });
  // Links of the document may lead to pages, mails, phones and its own places.
  return value.replace(/ href="(?!https?:|mailto:|tel:|#)[^"]*"/gi, '');
}
