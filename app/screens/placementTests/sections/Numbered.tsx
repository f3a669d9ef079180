import { StyleSheet, View } from 'react-native';
import type { PlacementTestQuestion } from '@/foundation/records';
import { QuestionContent } from '@/ui/QuestionContent';
import { Text } from '@/ui/Text';

interface Props {
  question: PlacementTestQuestion;
  /** The index of the question, from 0. */
  place: number;
}

/** Its answers are named after it for screen readers. */
export const idOf = ({ key }: PlacementTestQuestion) => `question-${key}`;

/** A question with its number. It is a list of segments or one text. */
export const Numbered = ({ question, place }: Props) => (
  <View id={idOf(question)} style={styles.row}>
    <Text kind="strong">{`${place + 1}. `}</Text>
    {question.textQuestions?.length ? (
      <QuestionContent textOptions={question.textQuestions} />
    ) : (
      <Text style={styles.text}>{question.name ?? question.question}</Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  text: { flex: 1 },
});
