import { StyleSheet, View } from 'react-native';
import { asText } from '@/foundation/html/markup';
import { Pill } from '@/ui/Pill';

interface Props {
  /** Separated by commas. Spaces are part of a word. */
  words: string;
  onDictionary: (word: string) => unknown;
}

/** Words that open the dictionary. */
export const WordChips = ({ words, onDictionary }: Props) => (
  <View style={styles.row}>
    {asText(words)
      .split(',')
      .map((word, at) => (
        <Pill key={`${at} ${word}`} text={word} onPress={() => onDictionary(word)} />
      ))}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 } });
