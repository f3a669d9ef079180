import { StyleSheet, View } from 'react-native';
import type { QuestionCopy } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { ExamFileItem } from './ExamFileItem';
import type { QuestionKind, Writing } from './types';
import { useAnswer } from './useAnswer';
import { useExam } from './useExam';

interface Props<Answer> {
  writing: Writing;
  kind: QuestionKind<Answer>;
  question: QuestionCopy;
  index: number;
}

/** A question with its files and its answer. Its colour tells whether it is answered. */
export function QuestionCard<Answer>({ writing, kind, question, index }: Props<Answer>) {
  const { examViewOnly, onViewImage } = useExam();
  const { answer, isKnown, onAnswer } = useAnswer<Answer>(question);
  const { files } = question;
  return (
    <View style={[styles.card, kind.isGiven(answer, question) && styles.given]}>
      <writing.QuestionHeader question={question} num={index + 1} />
      {files?.map((file, place) => (
        <ExamFileItem key={file.key} file={file} onImage={() => onViewImage(files, place)} />
      ))}
      <kind.Answer question={question} answer={answer} onAnswer={onAnswer} disabled={examViewOnly || !isKnown} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 10,
    padding: 14,
    borderRadius: 16,
    backgroundColor: THEME.BACKGROUND_INVALID,
  },
  given: { backgroundColor: THEME.BACKGROUND_VALID },
});
