import { StyleSheet, View } from 'react-native';
import { addressOfFont } from '../fonts';
import BookPages from './BookPages';
import type { BookReaderProps } from './types';

export type * from './types';

export const BookReader = ({ onPlace, onPress, onLink, onFailure, ...book }: BookReaderProps) => (
  <View style={styles.reader}>
    <BookPages
      {...book}
      khmerFont={addressOfFont('Battambang-Regular')}
      onPlace={async (place) => onPlace(place)}
      onPress={async () => onPress()}
      onLink={async (address) => onLink(address)}
      onFailure={async () => onFailure()}
    />
  </View>
);

const styles = StyleSheet.create({ reader: { flex: 1 } });
