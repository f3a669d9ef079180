import { StyleSheet, View } from 'react-native';
import type { Sense } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { Pill } from '@/ui/Pill';
import { Text } from '@/ui/Text';

const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** One meaning of a word, with its number. */
export const SenseItem = ({ definition, index }: { definition: Sense; index: number }) => (
  <View style={styles.sense}>
    <View style={styles.number}>
      <Text kind="label">{index + 1}</Text>
    </View>
    <View style={styles.texts}>
      {definition.definitions?.map((text, at) => (
        <Text key={at} kind="strong">
          {text}
        </Text>
      ))}
      {definition.examples?.map(({ text }, at) => text && <Text key={at}>{`- "${capitalised(text)}"`}</Text>)}
      {definition.synonyms && (
        <>
          <Text kind="label">Synonyms:</Text>
          <View style={styles.words}>
            {definition.synonyms.map(({ text }, at) => text && <Pill key={at} text={text.replaceAll('_', ' ')} />)}
          </View>
        </>
      )}
    </View>
  </View>
);

const styles = StyleSheet.create({
  sense: { flexDirection: 'row', gap: 12, marginBottom: 12 },
  number: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: THEME.TEXT,
    borderRadius: 14,
  },
  texts: { flex: 1, gap: 8 },
  words: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
