import { StyleSheet, View } from 'react-native';
import type { PlacementTestQuestion } from '@/foundation/records';
import { QuestionContent } from '@/ui/QuestionContent';
import { Text } from '@/ui/Text';

interface Props {
  question: PlacementTestQuestion;
  /** The index of the question, from 0. */
  place: number;
}

/** A question with its number. It is a list of segments or one text. */
export const Numbered = ({ question: { textQuestions, name, question }, place }: Props) => (
  <View style={styles.row}>
    <Text kind="strong">{`${place + 1}. `}</Text>
    {textQuestions?.length ? (
      <QuestionContent textOptions={textQuestions} />
    ) : (
      <Text style={styles.text}>{name ?? question}</Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  text: { flex: 1 },
});
