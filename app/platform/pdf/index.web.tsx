import { StyleSheet, View } from 'react-native';
import PdfPages from './PdfPages';
import type { PdfReaderProps } from './types';

export type * from './types';

export const PdfReader = ({ address, onLoaded, onPage, onPress, onFailure, ...look }: PdfReaderProps) => (
  <View style={styles.reader}>
    <PdfPages
      {...look}
      load={async () => address}
      onLoaded={async (pages) => onLoaded(pages)}
      onPage={async (page) => onPage(page)}
      onPress={async () => onPress?.()}
      onFailure={async (isBroken) => onFailure(isBroken)}
    />
  </View>
);

const styles = StyleSheet.create({ reader: { flex: 1 } });
