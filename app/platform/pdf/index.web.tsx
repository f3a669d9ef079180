import { StyleSheet, View } from 'react-native';
import PdfPages from './PdfPages';
import type { PdfReaderProps } from './types';

export type * from './types';

export const PdfReader = ({ address, onLoaded, onPage, onFailure }: PdfReaderProps) => (
  <View style={styles.reader}>
    <PdfPages
      load={async () => address}
      onLoaded={async (pages) => onLoaded(pages)}
      onPage={async (page) => onPage(page)}
      onFailure={async () => onFailure()}
    />
  </View>
);

const styles = StyleSheet.create({ reader: { flex: 1 } });
