import { Asset } from 'expo-asset';
import scanDecoder from 'pdfjs-dist/wasm/openjpeg.wasm';
import { files } from '../files';
import { toBase64 } from '../files/base64';
import PdfPages from './PdfPages';
import type { PdfReaderProps } from './types';

export type * from './types';

async function readDecoder() {
  const { localUri } = await Asset.fromModule(scanDecoder).downloadAsync();
  return toBase64(await files.read(localUri ?? ''));
}

/** The page that draws the document can't read files of the phone, so the app hands it the pieces that it needs. */
export const PdfReader = ({ address, onLoaded, onPage, onPress, onFailure, ...look }: PdfReaderProps) => (
  <PdfPages
    {...look}
    load={() => files.sizeOf(address)}
    readDecoder={readDecoder}
    read={async (begin, end) => toBase64(await files.readPart(address, begin, end))}
    onLoaded={async (pages) => onLoaded(pages)}
    onPage={async (page) => onPage(page)}
    onPress={async () => onPress?.()}
    onFailure={async (isBroken) => onFailure(isBroken)}
    dom={{ style: { flex: 1 } }}
  />
);
