import { StyleSheet } from 'react-native';
import type { PlacementTestQuestion } from '@/foundation/records';
import { Asked } from '@/ui/Question';
import { QuestionContent } from '@/ui/QuestionContent';
import { Text } from '@/ui/Text';

interface Props {
  question: PlacementTestQuestion;
  /** The index of the question, from 0. */
  place: number;
}

/** A question with its number. It is a list of segments or one text. */
export const Numbered = ({ question, place }: Props) => (
  <Asked style={styles.row}>
    <Text kind="strong">{`${place + 1}. `}</Text>
    {question.textQuestions?.length ? (
      <QuestionContent textOptions={question.textQuestions} />
    ) : (
      <Text style={styles.text}>{question.name ?? question.question}</Text>
    )}
  </Asked>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  text: { flex: 1 },
});
