import scanDecoder from 'pdfjs-dist/wasm/openjpeg.wasm';
import { StyleSheet, View } from 'react-native';
import { toBase64 } from '../files/base64';
import { fetchOwn } from '../version';
import PdfPages from './PdfPages';
import type { PdfReaderProps } from './types';

export type * from './types';

export const PdfReader = ({ address, onLoaded, onPage, onPress, onFailure, ...look }: PdfReaderProps) => (
  <View style={styles.reader}>
    <PdfPages
      {...look}
      load={async () => address}
      readDecoder={async () => toBase64(new Uint8Array(await (await fetchOwn(scanDecoder)).arrayBuffer()))}
      onLoaded={async (pages) => onLoaded(pages)}
      onPage={async (page) => onPage(page)}
      onPress={async () => onPress?.()}
      onFailure={async (isBroken) => onFailure(isBroken)}
    />
  </View>
);

const styles = StyleSheet.create({ reader: { flex: 1 } });
