import { files } from '../files';
import { toBase64 } from '../files/base64';
import PdfPages from './PdfPages';
import type { PdfReaderProps } from './types';

export type * from './types';

/** The page that draws the document can't reach files of the phone, so it is handed the whole one. */
const contentOf = async (address: string) => `data:application/pdf;base64,${toBase64(await files.read(address))}`;

export const PdfReader = ({ address, onLoaded, onPage, onFailure }: PdfReaderProps) => (
  <PdfPages
    load={() => contentOf(address)}
    onLoaded={async (pages) => onLoaded(pages)}
    onPage={async (page) => onPage(page)}
    onFailure={async () => onFailure()}
    dom={{ style: { flex: 1 } }}
  />
);
