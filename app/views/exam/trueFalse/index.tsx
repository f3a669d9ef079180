/*
 * Builds the two question kinds whose answer is a boolean, drawn as one radio row for each entry
 * of `TRUE_FALSE`. The factory takes the function that finds the right answer in a question, and
 * all the rest is shared by both kinds. Pressing a row hands `onAnswer` a function that ignores
 * the latest answer and returns the key of that row.
 */
import { StyleSheet } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { ExamQuestion } from '@/foundation/records';
import { TRUE_FALSE } from '@/foundation/tables/examTables';
import { translator } from '@/foundation/translator';
import { Answers } from '@/ui/Question';
import { Text } from '@/ui/Text';
import { OptionRow } from '../../questions/OptionRow';
import type { QuestionKind } from '../types';
import { useExam } from '../useExam';

/** `rightOf` gives the right answer of a question. */
const kindOf = (rightOf: (question: ExamQuestion) => ExamQuestion['answerText']): QuestionKind<boolean> => ({
  // `false` is an answer too, but the text "true" is not.
  isGiven: (answer) => typeof answer === 'boolean',
  Answer: function TrueOrFalse({ question, answer, onAnswer, disabled }) {
    const { examViewOnly } = useExam();
    const right = rightOf(question);
    // A right answer that is a text or is missing matches no row. `typeof null` is 'object' as
    // well, so the `?.` is needed for null. With `{ key: false }` the row whose key is `false`
    // matches.
    const isRight = (key: boolean) => typeof right === 'object' && right?.key === key;
    return (
      <Answers style={styles.options}>
        {TRUE_FALSE.map(({ key, ...names }) => (
          <OptionRow
            key={names.name}
            marks={['check-circle', 'circle']}
            role="radio"
            isPicked={answer === key}
            isRight={examViewOnly && isRight(key)}
            disabled={disabled}
            onPress={() => onAnswer(() => key)}
          >
            <Text>{textIn(translator.locale, names)}</Text>
          </OptionRow>
        ))}
      </Answers>
    );
  },
});

export const trueFalse = kindOf(({ answerText }) => answerText);
export const trueFalseNew = kindOf(({ answer }) => answer);

const styles = StyleSheet.create({ options: { gap: 8 } });
